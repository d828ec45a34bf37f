#pragma once
#include "game/scene/Dlg.h"

// What there is to know of each kind of soldiers.
class DlgArm : public Dlg {
public:
    DlgArm() : Dlg("DlgArm.csb") {}
    void onCreate() override;
    void onShow(Act closed = {});

private:
    void choose(int category);

    int shown = 0;
};
