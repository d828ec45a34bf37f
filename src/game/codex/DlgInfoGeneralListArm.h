#pragma once
#include "game/scene/Dlg.h"

// The kinds of soldiers that a general may lead.
class DlgInfoGeneralListArm : public Dlg {
public:
    DlgInfoGeneralListArm() : Dlg("DlgInfoGeneralListArm.csb") {}
    void onShow(int gid);
};
