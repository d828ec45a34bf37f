#pragma once
#include "game/scene/Dlg.h"

// Signs a lord of rank up for the emperor's contest, and then calls men to his banner until the sign-up ends.
class DlgEmperorApply : public Dlg {
public:
    DlgEmperorApply() : Dlg("DlgEmperorApply.csb") {}
    void onCreate() override;
    void onShow() {}
    void draw() override;

private:
    void drawTime();
    void askToApply();
    void apply();
};
