#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/VictoryChestRecord.h"

// More chests than slots: the player chooses which stay. A tap moves a chest to the other side.
class DlgChestChange : public Dlg {
public:
    DlgChestChange() : Dlg("DlgChestChange.csb") {}
    void onCreate() override;
    void onShow() { moved.clear(); }
    void draw() override;

private:
    using Cells = std::vector<VictoryChestRecord>;  // without an id it is empty

    void drawSides();
    void drawSide(const char* panel, const Cells& cells);
    void touch(int64_t id);
    bool move(int64_t id);
    void confirm();

    Cells kept, discarded;
    std::vector<int64_t> moved;  // as the player has touched them
    int64_t total = 0;
};
