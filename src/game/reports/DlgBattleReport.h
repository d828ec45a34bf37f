#pragma once
#include "Names.h"
#include "game/scene/Dlg.h"

// The latest battles of the player, and which of them he hasn't read about yet.
class DlgBattleReport : public Dlg {
public:
    DlgBattleReport() : Dlg("DlgBattleReport.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawRow(const Ui& row, const BattleReportRecord& battle);
    void open(const BattleReportRecord& battle);
    void readAll();
    void read(const std::vector<int64_t>& ids, Act done = {});

    Names names;
};
