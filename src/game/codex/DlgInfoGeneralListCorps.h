#pragma once
#include "game/scene/Dlg.h"

// The generals who suit another as his lieutenants.
class DlgInfoGeneralListCorps : public Dlg {
public:
    DlgInfoGeneralListCorps() : Dlg("DlgInfoGeneralListCorps.csb") {}
    void onShow(int gid);
};
