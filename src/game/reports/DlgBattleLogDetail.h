#pragma once
#include "Names.h"
#include "game/scene/Dlg.h"

// One battle in full: what both sides brought, lost and have left, and what it has taught the player's generals.
class DlgBattleLogDetail : public Dlg {
public:
    DlgBattleLogDetail() : Dlg("DlgBattleLogDetail.csb") {}
    void onCreate() override;
    void onShow(const BattleReportRecord& report);
    void draw() override;

private:
    void drawNames();
    void drawSoldiers();
    void drawWounded();
    void drawAward();

    BattleReportRecord battle;
    Names names;
};
