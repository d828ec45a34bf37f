#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/EquipRecord.h"

// One of the three places for a general's equipment: what he wears there, and what he could wear.
class DlgGeneralEquip : public Dlg {
public:
    DlgGeneralEquip() : Dlg("DlgGeneralEquip.csb") {}
    void onCreate() override;
    void onShow(int gid, int slot);
    void draw() override;

private:
    void drawWorn();
    void drawFilters();
    void drawPieces();
    std::vector<EquipRecord> pieces() const;

    int gid = 0, slot = 1;
    int arms = 0;  // the kind that is listed, of all generals; 0: what nobody wears
};
