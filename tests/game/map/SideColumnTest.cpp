#include "OnMap.h"
#include "game/connection/push.h"
#include "game/map/SideColumn.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/Tasks.h"
#include "game/store/answers.h"
#include "game/store/news.h"
#include "practice/Delivery.h"

namespace {
// What the marker of a city shows of its garrison.
std::string reserveOf(int cid) {
    const auto& map = the<LayerAreaMap>();
    for (const auto& marker : map.ui.get<Node>("node_text").children())
        if (marker->position() == map.cities().at(cid).place()) return Ui(*marker).label("sp_soldierPbName").text();
    return {};
}
}  // namespace

TEST(SideColumn, ShowsTheSoldiersOfTheChosenMember) {
    Player player;
    player.enterRoom(GameMode::EMPEROR);
    auto& mate = player.meet("仲謀");
    const int home = homeOf(player);
    auto& garrisons = player.room().the<practice::RoomMap>().garrisons;
    const auto give = [&](int position, int soldiers) {
        auto share = *garrisons.find(home, position);
        share.reserve = soldiers;
        practice::updateGarrison(player.room(), share);
    };
    give(1, 300);
    give(2, 200);
    player.settle().frame();
    EXPECT_EQ(player.read("Text_select"), "我");
    EXPECT_EQ(reserveOf(home), "300");

    player.tap("node_emperor/btn_emperor").frame();
    EXPECT_FALSE(player.sees("btn_select3")) << "there are two";
    player.tap("btn_select2").frame();
    EXPECT_EQ(player.read("Text_select"), mate.role().uname);
    EXPECT_EQ(reserveOf(home), "200");
    EXPECT_FALSE(player.sees("btn_select0"));
    player.tap("node_emperor/btn_emperor").tap("btn_select0").frame();
    EXPECT_EQ(reserveOf(home), "500");
    the<SceneMain>().showView<ViewGameMain>(0);
    player.frame();
    EXPECT_EQ(player.read("Text_select"), "我");
    EXPECT_EQ(reserveOf(home), "300");

    player.logIn("備").enterRoom().frame();
    EXPECT_FALSE(player.sees("node_emperor"));
}

TEST(SideColumn, CountsACityAsSoonAsItIsTaken) {
    Player player;
    player.enterRoom();
    const int home = homeOf(player), taken = the<Cities>().getCfgCityInfoByCid(home)->relation.front();
    the<Tasks>().taskInfo.officeTask = {.taskId = 2};
    tell(TasksChanged{});
    player.settle().frame();
    const auto line = [&] {
        for (const auto* label : {"lb_task1", "lb_task2", "lb_task3"})
            if (player.sees(label) && player.read(label).find("/20") != std::string::npos) return player.read(label);
        return std::string();
    };
    EXPECT_NE(line().find("1/20"), std::string::npos) << line();
    const auto me = player.me().uid;
    handlePush("Map@battleEnd", {{"id", 5}, {"dcid", taken}, {"auid", me}, {"duid", -1}, {"winner", me}});
    EXPECT_NE(line().find("2/20"), std::string::npos) << line();
}

// Each merit changes the tasks, and soldiers come and go all the time.
TEST(SideColumn, WhatTheGameAsksByItselfHoldsNobodyUp) {
    Player player;
    player.enterRoom().settle();
    auto& delivery = player.server().world.the<practice::Delivery>();
    const struct {
        const char* call;
        Act cause;
    } questions[] = {
        {"Achievement@getNewStory", [] { handlePush("Task@mainTask", Json::object()); }},
        {"Task@getTasks", [] { handlePush("Task@resetDailyTask", {}); }},
        {"Role@getItems", [] { makeUpForLostAnswers(); }},
    };
    for (const auto& [call, cause] : questions) {
        SCOPED_TRACE(call);
        const int before = player.server().calls(call);
        delivery.answersLate = 3;
        cause();
        player.wait(.2f);
        EXPECT_GT(player.server().calls(call), before);
        EXPECT_TRUE(player.reaches("btn_pull"));
        delivery.answersLate = 0;
        player.wait(3);
        player.settle();
    }
}

TEST(SideColumn, TellsHowLuoyangStands) {
    Player player;
    player.enterRoom(GameMode::LYC);
    the<RoomState>().roomInfo.hp = 2000;
    const auto camp = the<RoleState>().uinfo.camp;
    handlePush("WGLuoyang@LuoyangTroops", {{"general", "10001,300,5;10002,200,5"}, {"reserve", 50'000}});
    handlePush("WGLuoyang@hurt", {{{"camp", camp}, {"hurt", 70}}, {{"camp", camp + 1}, {"hurt", 30}}});
    player.frame();
    EXPECT_EQ(player.read("lb_lbr"), "1000/2000");
    EXPECT_EQ(the<SideColumn>().ui.bar("lbr_luoyang").percent(), 50);
    EXPECT_EQ(player.read("lb_mKill"), "70");
    EXPECT_EQ(player.read("lb_tKill"), "30");
    EXPECT_FALSE(player.sees("node_task"));

    the<RoomState>().roomInfo.hp = 0;
    handlePush("WGLuoyang@LuoyangTroops", {{"reserve", 50'000}});
    EXPECT_EQ(the<SideColumn>().ui.bar("lbr_luoyang").percent(), 0);
}

// However much it has to tell.
TEST(SideColumn, CoversNothingElse) {
    for (const int mode : {GameMode::NORMAL, GameMode::EMPEROR, GameMode::LYC}) {
        Player player;
        player.logIn();
        player.me().role().office = 9;
        player.enterRoom(mode);
        const auto now = player.server().world.now();
        const int home = homeOf(player);
        for (int id = 1; id <= 9; ++id)
            handlePush("Map@expedition", {{"id", id},
                                          {"rid", the<RoleState>().uinfo.rid},
                                          {"uid", player.me().uid},
                                          {"cid", home},
                                          {"tarcid", home},
                                          {"sts", now},
                                          {"ets", now + 600}});
        if (mode != GameMode::NORMAL) player.tap("node_emperor/btn_emperor");  // the contest has one, too
        player.tap("btn_pull").wait(1);
        const auto area = [&](const std::string& name) {
            const auto& node = player.widget(name);
            return node.toScene().bounds(node.box());
        };
        Rect column;
        for (const auto* part : {"node_emperor", "pnl_select", "node_task", "node_luoyang", "node_armylist"}) {
            if (!player.sees(part)) continue;
            const auto here = area(part);
            EXPECT_FALSE(here.meets(column)) << part;
            EXPECT_FALSE(here.meets(area("img_userInfo"))) << part;
            EXPECT_FALSE(here.meets(area("pnl_chat"))) << part;
            column = here;
        }
    }
}
