#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/offices.h"

// The ranking of offices, the first on top, with the player's own place.
class DlgLvRank : public Dlg {
public:
    DlgLvRank() : Dlg("DlgLvRank.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(std::vector<RankEntry> ranking);
    void draw() override;

private:
    void drawEntry(const Ui& row, size_t index);

    std::vector<RankEntry> ranking;
};
