#include "DlgWeekReport.h"

#include "DlgBattleShare.h"
#include "core/UICommon.h"
#include "core/localTime.h"
#include "core/palette.h"
#include "game/scene/SceneMain.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

namespace {
std::string dayOf(int64_t time) { return timeText(time, "%Y.%m.%d"); }
}  // namespace

void DlgWeekReport::open(const Screen& screen) {
    screen.ask({"WeekBattle@getWeekBattle"}, [](const Json& report) {
        the<SceneMain>().showDialogNow<DlgWeekReport>(from<WeekReportRecord>(report));
    });
}

void DlgWeekReport::openShared(const Screen& chat, int64_t log, int64_t sharer) {
    chat.ask({"WeekBattle@getWeekBattleLog", log, sharer}, [](const Json& report) {
        the<SceneMain>().showDialogNow<DlgWeekReport>(from<WeekReportRecord>(report), false);
    });
}

void DlgWeekReport::onCreate() {
    on("btn_share", [this] {
        the<SceneMain>().showDialog<DlgBattleShare>(report.week, DlgBattleShare::weeklyReport, the<Login>().serverId);
    });
}

void DlgWeekReport::onShow(const WeekReportRecord& week, bool canShare) {
    constexpr int64_t sevenDays = 604'800;
    report = week;
    const auto& me = the<RoleState>().uinfo;
    ui["btn_share"].setVisible(canShare);
    ui.label("lb_name").setText(report.uid == me.uid ? me.uname : "");
    UICommon::setUIsleftPos({&ui["lb_dear"], &ui["lb_name"]}, 500, 10);
    ui.label("lb_time").setText(
        TEXT("在上週（{1}-{2}）的遊戲中，您總共：", dayOf(report.week), dayOf(report.week + sevenDays - 1)));
    drawDeeds();
}

void DlgWeekReport::drawDeeds() {
    constexpr Color label = palette("bronze"), value = palette("linen"), win = palette("green"), loss{255, 120, 96};
    auto runs = TEXT_RTE(
        TEXT("<1>參與遊戲 <2>{1}<1>場，其中：<3>統一{2}場<1>，<4>失敗{3}場\n", report.game, report.win, report.fail),
        {label, value, win, loss}, 24);
    const auto add = [&](const std::string& what, int64_t number) {
        runs.push_back({what, 24, label});
        runs.push_back({std::to_string(number) + "\n", 24, value});
    };
    const auto gap = [&] { runs.push_back({" \n", 24, label}); };
    gap();
    add(TEXT("消滅玩家："), report.play);
    add(TEXT("擊殺敵軍："), report.kill);
    gap();
    add(TEXT("共占領城池："), report.city);
    gap();
    add(TEXT("獲得官職積分："), report.officepoint);
    add(TEXT("獲得君主經驗："), report.officeexp);
    ui["pnl_tip"].removeChildren();
    UICommon::createRichText(ui["pnl_tip"], runs);
}
