#pragma once
#include "game/scene/Dlg.h"

// The player declares whether he is a minor.
class DlgChargeinJp : public Dlg {
public:
    DlgChargeinJp() : Dlg("DlgChargeinJp.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void choose(int type);

    int chosen = 0, declared = 0;
};
