#pragma once
#include "Names.h"
#include "game/scene/Dlg.h"

// The latest battles of the player, and which of them he hasn't read about yet. They are fetched once for each room;
// after that the news of each battle adds it.
class DlgBattleReport : public Dlg {
public:
    void onCreate() override;
    void onShow();

    void add(const BattleReportRecord& battle);

private:
    void draw();
    void drawRow(const Ui& row, const BattleReportRecord& battle);
    void open(const BattleReportRecord& battle);
    void readAll();
    void read(const std::vector<int64_t>& ids, Act done = {});

    std::vector<BattleReportRecord> battles;  // the newest first
    bool fetched = false;
    Names names;
};
