#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/marches.h"

// The player's own armies, three at a time: who marches where, and how long it takes. They can be sped up, and whoever
// fights can be watched.
class DlgMarchList : public Dlg {
public:
    void onCreate() override;
    void onShow();

private:
    void refresh();
    void drawMarch(const Ui& slot, const MarchRecord& march) const;
    void drawGenerals(const Ui& slot, const MarchRecord& march) const;
    void drawHaste(const Ui& slot, const MarchRecord& march) const;
    void hurry(size_t slot);
    void show(int cid);

    std::vector<MarchRecord> marches;
    std::vector<Ui> slots;
    size_t first = 0;  // of those that are shown
};
