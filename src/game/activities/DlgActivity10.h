#pragma once
#include "game/scene/Dlg.h"

// Recruiting for gold while one general can be won: the better he thinks of the player, the sooner he comes.
class DlgActivity10 : public Dlg {
public:
    DlgActivity10() : Dlg("DlgActivity10.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(int force);
    void draw() override;

private:
    void askToRecruit();
    void recruit();
    void askForAnother();

    int force = 0;  // the faction that is recruited from
};
