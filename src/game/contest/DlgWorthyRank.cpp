#include "DlgWorthyRank.h"

#include "DlgWorthy.h"
#include "DlgWorthyCall.h"
#include "MyContest.h"
#include "core/localTime.h"
#include "core/tell.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillInTurn.h"
#include "game/scene/wishes.h"

void DlgWorthyRank::onCreate() {
    on("btn_tip", [] { the<SceneMain>().showDialog<DlgHelp>("WorthyApply"); });
    hear([this](const HallsChanged&) {
        ask({"Emperor@getMyRole"}, [](const Json& role) { the<MyContest>().takeRole(role); });
        countFollowers();
    });
}

void DlgWorthyRank::onShow(Act back) {
    closed = std::move(back);
    counted = false;
    countFollowers();
    ui.scroll("scv_player").jumpToTop();
}

void DlgWorthyRank::countFollowers() {
    ask({"Emperor@getEnlistNum"}, [this](const Json& reply) {
        the<MyContest>().takeFollowers(reply);
        counted = true;
    });
}

void DlgWorthyRank::draw() {
    drawDeadlines();
    fillInTurn(ui.scroll("scv_player"), "DlgWorthyRankItem.csb", counted ? int(the<MyContest>().lords.size()) : 0,
               [this](const Ui& row, int index) { drawLord(row, size_t(index)); });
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

void DlgWorthyRank::drawLord(const Ui& row, size_t index) {
    const auto& mine = the<MyContest>();
    const auto& lord = mine.lords[index];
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
    row.on("Panel_role", [this, uid = lord.uid] {
        tell(ShowLord{*this, uid, TEXT("這是你自己喲，點其他玩家可查看資訊")});
    });
    row.on("lbl_official", [] { the<SceneMain>().showDialog<DlgWorthyCall>(); });
    row["lbl_official"].setTouchable(writes);
}

void DlgWorthyRank::enterHall(int64_t camp) {
    ask({"Emperor@getEnlist", camp}, [this, camp](const Json& heroes) {
        the<MyContest>().takeHeroes(camp, heroes);
        the<SceneMain>().showDialog<DlgWorthy>(giveWay());
    });
}
