#pragma once
#include "game/scene/Dlg.h"

// The generals who suit another as his lieutenants.
class DlgInfoGeneralListCorps : public Dlg {
public:
    void onCreate() override { build("DlgInfoGeneralListCorps.csb"); }
    void onShow(int gid);
};
