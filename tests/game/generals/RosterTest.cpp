#include <gmock/gmock.h>

#include "Muster.h"
#include "game/generals/DlgGeneralAwaken.h"
#include "game/generals/DlgListMyGeneral.h"
#include "game/generals/rosters.h"
#include "game/store/Generals.h"
#include "game/store/Queues.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/troops/DlgTroops.h"
#include "practice/Delivery.h"
#include "tests/game/map/OnMap.h"

using testing::ElementsAre;

namespace {
constexpr int guanPing = 10014;  // purple
constexpr int saved = 3;         // an order of the player's own

struct Rosters : GameTest {
    Rosters() {
        the<ConfigData>().initDataLocal();
        for (const int gid : {liuBei, guanYu, zhangFei, guanPing})
            the<Generals>().generalsInfo.add({.gid = gid, .uid = 1});
        the<RoleState>().uinfo.uid = 1;
    }
    GeneralRecord& general(int gid) { return *the<Generals>().generalsInfo.find(gid); }
};
}  // namespace

TEST_F(Rosters, TheBestComeFirstAndLieutenantsStandBesideTheirLord) {
    general(guanYu).level = 5;
    EXPECT_THAT(rosters::members(rosters::everybody, true), ElementsAre(guanYu, liuBei, zhangFei, guanPing));
    general(guanPing).lord = guanYu;
    EXPECT_THAT(rosters::members(rosters::everybody, true), ElementsAre(guanYu, guanPing, liuBei, zhangFei));
    EXPECT_THAT(rosters::members(rosters::everybody, false), ElementsAre(guanYu, liuBei, zhangFei));
}

TEST_F(Rosters, LieutenantsFollowTheirLordToTheBenchAndIntoAnOrder) {
    general(guanPing).lord = guanYu;
    general(guanYu).hide = 1;
    the<Queues>().allGeneralsQueue.add({.pos = saved, .gids = {zhangFei, 0, guanYu}});
    EXPECT_THAT(rosters::members(rosters::everybody, true), ElementsAre(liuBei, zhangFei));
    EXPECT_THAT(rosters::members(rosters::benched, true), ElementsAre(guanYu, guanPing));
    EXPECT_THAT(rosters::members(saved, true), ElementsAre(zhangFei, guanYu, guanPing));
}

TEST(Roster, ABenchedGeneralIsFoundInAListOfHisOwn) {
    Muster player;
    player.enterLobby();
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    player.use({"scv_general/pnl_node", "btn_hide", "btn_yes"}).tap("btn_close");
    EXPECT_FALSE(player.sees("劉\n備"));
    player.tap("btn_Mainselect").tap("雪藏武將").frame();
    EXPECT_TRUE(player.sees("劉\n備"));
    EXPECT_FALSE(player.sees("關\n羽"));
}

// The server may send tables and records for which this client is too old.
TEST(Roster, AGeneralOfALaterVersionDoesNoHarm) {
    Muster player;
    player.general(liuBei).awaken = "-10003;0;0;0";
    player.enterLobby();
    the<ConfigData>().data.cfg_general.find(liuBei)->quality = 9;
    player.look(liuBei);
    EXPECT_TRUE(player.sees("劉\n備"));
    the<SceneMain>().showDialog<DlgGeneralAwaken>(liuBei);
    player.tap("btn_YongWu");
    EXPECT_TRUE(player.sees("btn_activate"));
}

TEST(Roster, TheArrowsWalkTheListAndEndWithIt) {
    Muster player(2);
    player.enterLobby();
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    player.tap("scv_general/pnl_node");
    EXPECT_FALSE(player.sees("btn_left"));
    player.tap("btn_right");
    EXPECT_TRUE(player.sees("關\n羽"));
    EXPECT_FALSE(player.sees("btn_right"));
}

TEST(Roster, TheLongNameOfAnOrderLeavesRoomForTheArrow) {
    constexpr float arrow = 44;
    Muster player;
    player.army().queues.add({.pos = saved, .gids = {liuBei}, .name = "北伐中原先鋒大軍"});
    player.enterLobby();
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    player.tap("btn_Mainselect").tap("北伐中原先鋒大軍").frame();
    const auto& name = player.widget("Text_select");
    EXPECT_LE(name.position().x + name.width() / 2, name.parent()->width() - arrow);
}

TEST(Roster, TheArrowsFindANewLieutenant) {
    Muster player(60);
    player.army().queues.add({.pos = saved, .gids = {liuBei}, .name = "親兵"});
    player.enterLobby();
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    player.tap("btn_Mainselect").tap("親兵").frame().tap("scv_general/pnl_node").tap("btn_corps");
    EXPECT_EQ(player.read("Text_place"), "1 / 1");
    player.use({"btn_add1", "scv_general/pnl_node"}).frame();
    EXPECT_EQ(player.read("Text_place"), "1 / 2");
}

TEST(Roster, AnAnswerAfterAGeneralsDialogHasClosedShowsInTheList) {
    Muster player;
    player.enterLobby();
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    player.tap("scv_general/pnl_node");
    player.server().world.the<practice::Delivery>() = {.answersLate = 1, .pushesLate = 1};
    player.tap("btn_hide").tap("btn_yes");
    the<DlginfoGeneral>().onClose();
    player.frame();
    EXPECT_TRUE(player.sees("劉\n備"));
    player.settle().wait(1.5f);
    EXPECT_FALSE(player.sees("劉\n備"));
}

TEST(Roster, TheNextLordOnTheDeviceSeesHisOwnList) {
    Muster player;
    player.enterLobby();
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    player.tap("btn_Mainselect").tap("雪藏武將");
    the<SceneMain>().closeAllDialog();
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    player.frame();
    EXPECT_EQ(player.read("Text_select"), "默認隊列");
}

TEST(Roster, BenchingAGeneralTakesHimOutOfHisGarrison) {
    Player player;
    player.enterRoom().settle();
    the<SceneMain>().showDialog<DlgTroops>(homeOf(player));
    player.tap("劉\n備").tap("btn_check").tap("btn_hide").tap("btn_yes");
    player.settle().tap("btn_close").frame();
    EXPECT_FALSE(player.sees("劉\n備")) << "neither among the others nor on a dialog of his own";
    EXPECT_TRUE(player.sees("btn_DI"));
}
