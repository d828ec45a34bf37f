#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/battles.h"

// What a player has done in the last week. His own he can share.
class DlgWeekReport : public Dlg {
public:
    DlgWeekReport() : Dlg("DlgWeekReport.csb") {}
    void onCreate() override;
    void onShow(const WeekReportRecord& report, bool canShare = true);

    static void open(const Screen& screen);
    static void openShared(const Screen& chat, int64_t log, int64_t sharer);

private:
    void drawDeeds();

    WeekReportRecord report;
};
