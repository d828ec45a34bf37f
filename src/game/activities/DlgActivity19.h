#pragma once
#include "game/scene/Dlg.h"

// A top-up of one price brings a gift every day.
class DlgActivity19 : public Dlg {
public:
    DlgActivity19() : Dlg("DlgActivity19.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow() {}
    void draw() override;

private:
    void drawAwards();
    void drawButton();
    void press();
};
