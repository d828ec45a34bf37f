#pragma once
#include "game/scene/Dlg.h"

// A strengthened piece of equipment becomes plain ones again, for silver.
class DlgBreakDownEquip : public Dlg {
public:
    DlgBreakDownEquip() : Dlg("DlgBreakDownEquip.csb") {}
    void onCreate() override;
    void onShow(int64_t strengthened) { id = strengthened; }
    void draw() override;  // closes once the piece was sold

private:
    void split();

    int64_t id = 0;  // of the piece
};
