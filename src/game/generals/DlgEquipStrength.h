#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/EquipRecord.h"

// A piece of equipment gains levels, each for a plain copy of it.
class DlgEquipStrength : public Dlg {
public:
    using Strengthened = std::function<void(const EquipRecord& before, const EquipRecord& after)>;

    DlgEquipStrength() : Dlg("DlgEquipStrength.csb") {}
    void onCreate() override;
    void onShow(int64_t piece, Strengthened tellOpener);
    void draw() override;  // closes once the piece is gone

private:
    const EquipRecord& piece() const;
    void drawAttributes(const char* panel, int level);
    void drawObstacle();
    std::vector<EquipRecord> copies() const;  // that can go into it, plain ones first
    void strengthen();
    void shine();

    int64_t id = 0;  // of the piece
    Strengthened told;
};
