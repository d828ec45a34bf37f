#include "DlgBattleReport.h"

#include <algorithm>

#include "DlgBattleLogDetail.h"
#include "core/TimeUtils.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/UserData.h"
#include "game/store/names.h"
#include "game/store/news.h"
#include "game/store/reports.h"

namespace {
constexpr Color red{255, 0, 0};

const Hears ended([](const BattleEnded& end) {
    if (end.mine) the<DlgBattleReport>().add(end.report);
});
}  // namespace

void DlgBattleReport::onCreate() {
    if (!build("DlgBattleReport.csb")) return;
    on("btn_readAll", [this] { readAll(); });
    fetched = false;  // the layouts go before each loading, and so does what they showed
    battles.clear();
}

void DlgBattleReport::onShow() {
    names = {};
    draw();
    ui.scroll("list").jumpToTop();
    if (fetched) return;
    ask({"Battle@getMyBattles"}, [this](const Json& reply) {
        fetched = true;
        battles = latestOf(reply);
        tell(ReportsRead{std::ranges::all_of(battles, isRead)});
        draw();
    });
}

void DlgBattleReport::add(const BattleReportRecord& battle) {
    if (!fetched) return;  // it comes with the others
    std::erase_if(battles, [&](const auto& known) { return known.id == battle.id; });
    battles.insert(battles.begin(), battle);
    if (battles.size() > mostReports) battles.pop_back();
    if (the<SceneMain>().findDialog<DlgBattleReport>()) draw();
}

void DlgBattleReport::draw() {
    ui["lb_none"].setVisible(fetched && battles.empty());
    fillList(ui.scroll("list"), "DlgBattleReportItem.csb", int(battles.size()),
             [this](const Ui& row, int i) { drawRow(row, battles[size_t(i)]); });
}

void DlgBattleReport::drawRow(const Ui& row, const BattleReportRecord& battle) {
    row.image("img_type").setPicture(iconPicture(hasAttacked(battle) ? 180 : 181));
    row.label("lb_city1").setText(cityName(battle.dcid));
    row.label("lb_city2").setText(names.opponentIn(battle, *this, [this] { draw(); }));
    row.label("lb_time").setText(TimeUtils::getTimeDate1(battle.ets));
    row.image("img_result")
        .setPicture(hasWon(battle) ? "resources/icons/icon_042.png" : "resources/icons/icon_041.png");
    row.image("img_back")
        .setPicture(isRead(battle) ? "resources/panel/border_026.png" : "resources/panel/border_025.png");
    row.on("ui", [this, battle] { open(battle); });
}

// ---- Reading

void DlgBattleReport::open(const BattleReportRecord& battle) {
    the<SceneMain>().showDialog<DlgBattleLogDetail>(battle);
    if (!isRead(battle)) read({battle.id});
}

void DlgBattleReport::readAll() {
    std::vector<int64_t> ids;
    for (const auto& battle : battles)
        if (!isRead(battle)) ids.push_back(battle.id);
    if (ids.empty()) return showTextTip(TEXT("暫無未讀戰報"), red, 24);
    read(ids, [count = ids.size()] { showTextTip(TEXT("已讀{1}封戰報", count), red, 24); });
}

void DlgBattleReport::read(const std::vector<int64_t>& ids, Act done) {
    claim({"Battle@readBattle", ids}, [this, ids, done](const Json&) {
        for (auto& battle : battles)
            if (std::ranges::find(ids, battle.id) != ids.end()) markRead(battle);
        tell(ReportsRead{std::ranges::all_of(battles, isRead)});
        draw();
        if (done) done();
    });
}
