#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/items.h"

// More chests than slots: the player chooses which stay. A tap moves a chest to the other side.
class DlgChestChange : public Dlg {
public:
    void onCreate() override;
    void onShow() { takeAll(); }

private:
    using Cells = std::vector<VictoryChestRecord>;  // without an id it is empty

    void takeAll();
    void draw();
    void drawSide(const char* panel, Cells& cells, Cells& other);
    void move(VictoryChestRecord& chest, Cells& other);
    void confirm();

    Cells kept, discarded;
    int64_t total = 0;
};
