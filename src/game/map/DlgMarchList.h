#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/marches.h"

// The player's own armies, three at a time: their generals, their target and the time it takes. Marches can be sped up,
// and battles watched.
class DlgMarchList : public Dlg {
public:
    DlgMarchList() : Dlg("DlgMarchList.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawMarch(const Ui& slot, const MarchRecord& march);
    void drawGenerals(const Ui& slot, const MarchRecord& march) const;
    void drawHaste(const Ui& slot, const MarchRecord& march) const;
    void hurry(int64_t march);
    void show(int cid);

    struct Slot {
        Ui ui;
        int64_t march = 0;
    };
    std::vector<Slot> slots;
    size_t first = 0;  // of those that are shown
};
