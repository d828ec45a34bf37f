#include "DlgWorthyRank.h"

#include <algorithm>

#include "DlgWorthy.h"
#include "DlgWorthyCall.h"
#include "MyContest.h"
#include "core/TimeUtils.h"
#include "core/localTime.h"
#include "game/guide/DlgHelp.h"
#include "game/people/showLord.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillInTurn.h"

void DlgWorthyRank::onCreate() {
    if (!build("DlgWorthyRank.csb")) return;
    on("btn_tip", [] { the<SceneMain>().showDialog<DlgHelp>("WorthyApply"); });
    hear([this](const FollowersChanged&) { draw(); });
}

// The player's own lord comes first.
void DlgWorthyRank::onShow(std::vector<LordRecord> all, Act back) {
    closed = std::move(back);
    lords = std::move(all);
    const auto own = the<MyContest>().role.camp;
    std::ranges::sort(lords, {}, [own](const auto& lord) { return std::tuple(lord.camp != own, lord.camp, lord.uid); });
    drawDeadlines();
    counted = false;
    draw();
    ui.scroll("scv_player").jumpToTop();
    ask({"Emperor@getEnlistNum"}, [this](const Json& reply) {
        auto& followers = the<MyContest>().followers;
        followers.clear();
        for (const auto& [camp, num] : from<std::vector<FollowingRecord>>(reply)) followers[camp] = num;
        counted = true;
        draw();
    });
}

void DlgWorthyRank::drawDeadlines() {
    const auto& contest = the<MyContest>().contest;
    const auto write = [this](const char* label, int64_t time) {
        const auto at = localTime(time);
        ui.label(label).setText(TEXT("{1}月{2}日{3}時{4}分", at.tm_mon + 1, at.tm_mday, at.tm_hour, at.tm_min));
    };
    write("lb_enlist", contest.enlistTs);
    write("lb_employ", contest.employTs);
}

void DlgWorthyRank::draw() {
    fillInTurn(ui.scroll("scv_player"), "DlgWorthyRankItem.csb", counted ? int(lords.size()) : 0,
               [this](const Ui& row, int index) { drawLord(row, size_t(index)); });
}

void DlgWorthyRank::drawLord(const Ui& row, size_t index) {
    const auto& lord = lords[index];
    const auto& mine = the<MyContest>();
    const bool own = mine.signedUp && lord.camp == mine.role.camp;
    const auto followers = mine.followers.find(lord.camp);
    row.image("img_back").setPicture(own ? "resources/panel/border_1109_1.png" : "resources/panel/border_1109.png");
    row.image("img_role").setPicture(lordFace(lord.force));
    row.label("Text_name").setText(lord.uname);
    const bool writes = own && mine.isLord();
    row.label("lbl_official").setText(writes && lord.paper.empty() ? TEXT("點此書寫檄文，徵召天下英雄") : lord.paper);
    row.label("lbl_num").setText(std::to_string(followers == mine.followers.end() ? 0 : followers->second));
    row.label("lbl_myState")
        .setText(!own                     ? ""
                 : mine.role.state == 0   ? TEXT("(應招中)")
                 : mine.role.position < 1 ? TEXT("(已應招)")
                                          : "");
    row.on("btn_worthy", [this, camp = lord.camp] { enterHall(camp); });
    row.on("Panel_role", [this, uid = lord.uid] { showLord(*this, uid, TEXT("這是你自己喲，點其他玩家可查看資訊")); });
    row.on("lbl_official", [this, index] { rewrite(index); });
    row["lbl_official"].setTouchable(writes);
}

void DlgWorthyRank::enterHall(int64_t camp) {
    ask({"Emperor@getEnlist", camp}, [this, camp](const Json& heroes) {
        the<SceneMain>().showDialog<DlgWorthy>(from<std::vector<HeroRecord>>(heroes), camp, giveWay());
    });
}

void DlgWorthyRank::rewrite(size_t index) {
    the<SceneMain>().showDialog<DlgWorthyCall>(lords[index].paper, whileShown([this, index](const std::string& paper) {
                                                   lords[index].paper = paper;
                                                   draw();
                                               }));
}
