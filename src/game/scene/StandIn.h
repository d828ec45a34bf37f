#pragma once
#include "Dlg.h"

// In place of a dialog that is still to be built: it says so.
class StandIn : public Dlg {
public:
    void onCreate() override { build("StandIn.csb"); }
};
