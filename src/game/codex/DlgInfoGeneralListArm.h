#pragma once
#include "game/scene/Dlg.h"

// The kinds of soldiers that a general may lead.
class DlgInfoGeneralListArm : public Dlg {
public:
    void onCreate() override { build("DlgInfoGeneralListArm.csb"); }
    void onShow(int gid);
};
