#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/items.h"

// A strengthened piece of equipment becomes plain ones again, for silver.
class DlgBreakDownEquip : public Dlg {
public:
    void onCreate() override;
    void onShow(const EquipRecord& strengthened);

private:
    void draw();
    void split();

    EquipRecord piece;
};
