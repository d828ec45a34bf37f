#pragma once
#include "game/scene/Dlg.h"

// The faction that generals are recruited from. After a week of logins all four are open.
class DlgChangeForce : public Dlg {
public:
    DlgChangeForce() : Dlg("DlgChangeForce.csb") {}
    void onCreate() override;
    void onShow(int force);
    void draw() override;

private:
    void choose(int force);
    void confirm();

    int chosen = 0;
};
