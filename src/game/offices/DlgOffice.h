#pragma once
#include "game/scene/Dlg.h"

// The ladder of offices: what each brings, and its gift once it is reached.
class DlgOffice : public Dlg {
public:
    DlgOffice() : Dlg("DlgOffice.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawOffice(const Ui& row, int office);
    void drawGift(const Ui& row, int office);
    void fetch(int office);
    void showContent(int office, Widget& button);

    int opened = 0;                 // the office whose chest is to open before the player's eyes
    std::weak_ptr<Widget> content;  // the tip that tells what is in a gift
};
