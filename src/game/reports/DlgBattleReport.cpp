#include "DlgBattleReport.h"

#include "DlgBattleLogDetail.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/BattleReports.h"
#include "game/store/reports.h"
#include "game/store/words/names.h"

void DlgBattleReport::onCreate() {
    on("btn_readAll", [this] { readAll(); });
}

void DlgBattleReport::onShow() {
    names = {};
    ui.scroll("list").jumpToTop();
    the<BattleReports>().fetch();
}

void DlgBattleReport::draw() {
    const auto battles = the<BattleReports>().all();
    ui["lb_none"].setVisible(the<BattleReports>().known() && battles.empty());
    fillList(ui.scroll("list"), "DlgBattleReportItem.csb", int(battles.size()),
             [=, this](const Ui& row, int i) { drawRow(row, battles[size_t(i)]); });
}

void DlgBattleReport::drawRow(const Ui& row, const BattleReportRecord& battle) {
    row.image("img_type").setPicture(iconPicture(hasAttacked(battle) ? 180 : 181));
    row.label("lb_city1").setText(cityName(battle.dcid));
    row.label("lb_city2").setText(names.opponentIn(battle, *this));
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
    const auto ids = the<BattleReports>().unread();
    if (ids.empty()) return showTextTip(TEXT("暫無未讀戰報"), palette("red"), 24);
    read(ids, [count = ids.size()] { showTextTip(TEXT("已讀{1}封戰報", count), palette("red"), 24); });
}

void DlgBattleReport::read(const std::vector<int64_t>& ids, Act done) {
    claim({"Battle@readBattle", ids}, [ids, done](const Json&) {
        the<BattleReports>().markRead(ids);
        if (done) done();
    });
}
