#include "engine/CheckBox.h"
#include "game/connection/push.h"
#include "game/reports/DlgBattleReport.h"
#include "game/reports/DlgBattleShare.h"
#include "game/reports/DlgWeekReport.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/Countries.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/words/names.h"
#include "practice/Befriended.h"
#include "practice/RoomMap.h"
#include "practice/Weeks.h"
#include "practice/battles/archive.h"
#include "practice/rules/countries.h"
#include "tests/Player.h"

namespace {
// A player who has fought in his room.
struct Reader : Player {
    explicit Reader(int mode = GameMode::NORMAL) { enterRoom(mode).settle(); }

    practice::Reports& reports() { return room().the<practice::Reports>(); }
    int64_t uid() { return me().uid; }
    int64_t now() { return server().world.now(); }
    int city() const { return the<Cities>().citysInfo.begin()->first; }

    BattleReportRecord& fight(BattleReportRecord battle) {
        battle.id = 100 + std::ssize(reports().reports);
        battle.ets = now();
        if (!battle.acid) battle.acid = battle.dcid = city();
        practice::record(room(), battle, Json::object());
        room().push("Map@battleEnd", reports().reports.back());
        settle();
        return reports().reports.back();
    }
    Reader& open() {
        the<SceneMain>().showDialog<DlgBattleReport>();
        settle();
        return *this;
    }
    int unread() {
        int count = 0;
        for (const auto& battle : reports().reports) count += !(battle.auid == uid() ? battle.aread : battle.dread);
        return count;
    }
};

const BattleReportRecord won = {.anum = "100;200;300",
                                .alost = "450",
                                .aleft = "50;0;100",
                                .dnum = "0",
                                .dlost = "0",
                                .dleft = "0",
                                .aaward = "41,120;41,0;41,30",
                                .atkexpadd = -20};
}  // namespace

TEST(Reports, AreListedAndReadOneByOneOrAllAtOnce) {
    Reader player;
    const auto rival = player.meet("敵").uid;
    for (int i = 0; i < 12; ++i)
        player.fight({.auid = i % 2 ? player.uid() : rival, .duid = i % 2 ? -1 : player.uid(), .winner = player.uid()});
    player.open();
    EXPECT_TRUE(player.sees("敵"));
    EXPECT_TRUE(player.sees(garrisonName(player.city())));

    player.tap("ui").waitFor("btn_replay").tap("btn_yes");
    player.settle();
    EXPECT_EQ(player.unread(), 11);
    player.server().refuseOnce("Battle@readBattle");
    player.tap("btn_readAll").waitFor("伺服器繁忙");
    player.settle();
    EXPECT_EQ(player.unread(), 11);
    player.tap("btn_readAll").waitFor("已讀9封戰報");
    EXPECT_EQ(player.unread(), 2) << "those that aren't shown";
    player.tap("btn_readAll").waitFor("暫無未讀戰報");
}

TEST(Reports, ABattleThatEndsMeanwhileIsTheFirst) {
    Reader player;
    player.open();
    EXPECT_TRUE(player.sees("lb_none"));
    player.fight({.auid = player.uid(), .duid = -1, .winner = player.uid()});
    EXPECT_TRUE(player.sees(garrisonName(player.city())));
    player.room().push("Map@battleEnd", BattleReportRecord{.id = 7, .auid = 5, .duid = 6});
    player.settle();
    EXPECT_FALSE(player.sees("lb_none"));
}

TEST(Reports, TheirButtonGlowsUntilAllAreRead) {
    Reader player;
    for (int i = 0; i < 2; ++i) player.fight({.auid = player.uid(), .duid = -1, .winner = player.uid()});
    const auto glows = [] { return the<ViewGameMain>().ui["btn_atkmsg"].child("img_tip")->visible(); };
    EXPECT_TRUE(glows());
    player.tap("btn_atkmsg").waitFor("ui").tap("ui").waitFor("btn_replay").tap("btn_yes");
    player.settle().tap("btn_close");
    EXPECT_TRUE(glows());
    player.tap("btn_atkmsg").waitFor("ui").tap("btn_readAll").waitFor("已讀1封戰報").tap("btn_close");
    EXPECT_FALSE(glows());
}

TEST(Reports, AnAttackOfNobodysGarrisonNamesItsCity) {
    Reader player;
    player.fight({.auid = -1, .duid = player.uid(), .winner = player.uid()});
    player.open();
    EXPECT_TRUE(player.sees(garrisonName(player.city())));
}

TEST(Reports, TheirButtonGlowsAlsoIfTheServerHasNotToldOfThem) {
    Player player;
    player.logIn().server().refuseOnce("Battle@getMyBattles");
    player.enterRoom().settle();
    handlePush("Map@battleEnd", BattleReportRecord{.id = 7, .auid = player.me().uid, .duid = -1});
    player.settle();
    EXPECT_TRUE(the<ViewGameMain>().ui["btn_atkmsg"].child("img_tip")->visible());
}

TEST(Reports, LordsWhoHaveLeftTheRoomAreStillNamed) {
    Reader player;
    auto& stranger = player.server().world.addPlayer();
    player.as(stranger).ask({"Role@create", "遠客", 0, 1});
    player.fight({.auid = stranger.uid, .duid = player.uid(), .winner = stranger.uid});
    player.open().waitFor("遠客").tap("ui").waitFor("lb_role_atk");
    player.settle().frame();
    EXPECT_EQ(player.read("lb_role_atk"), "遠客");
}

TEST(Reports, OneTellsAllOfABattle) {
    Reader player;
    player.me().role().office = the<RoleState>().uinfo.office = 7;
    auto battle = won;
    battle.auid = battle.winner = player.uid();
    battle.duid = -1;
    player.fight(battle);
    player.open().tap("ui").waitFor("lb_soldier1").wait(.5f);
    EXPECT_EQ(player.read("lb_soldier1"), "150/600");
    EXPECT_FLOAT_EQ(dynamic_cast<LoadingBar&>(player.widget("pbr_soldier1")).percent(), 25);
    EXPECT_EQ(player.read("lb_atk_get"), "120 30");
    EXPECT_EQ(player.read("lbl_extraexp"), "(-20%)");
    EXPECT_EQ(player.read("num_attack_hurt"), "225");
    EXPECT_FALSE(player.sees("num_defend_hurt")) << "nobody heals bandits";
    player.tap("btn_tip")
        .tap("img_tip")
        .tap("btn_replay")
        .waitUntil([&] { return !player.sees("btn_readAll"); }, "the battle");
    EXPECT_TRUE(player.sees("pnl_battle"));
}

TEST(Reports, InACampEachMemberReadsForHimself) {
    Reader player(GameMode::WGEMPEROR);
    const auto camp = player.me().role().camp;
    auto& battle = player.fight({.auid = player.meet("友").uid,
                                 .duid = -1,
                                 .acamp = camp,
                                 .dcamp = -1,
                                 .winner = camp,
                                 .atkread = "0,1,1",
                                 .defread = "0,0,0"});
    player.open().tap("ui").waitFor("btn_replay");
    player.settle();
    EXPECT_EQ(battle.atkread, "1,1,1");
    EXPECT_LT(player.widget("img_own").position().x, player.widget("img_army").position().x)
        << "a mate's side is the player's own";
}

TEST(Reports, OneThatNobodyHasMarkedYetCanBeRead) {
    Reader player(GameMode::WGEMPEROR);
    const auto camp = player.me().role().camp;
    player.fight({.auid = player.uid(), .duid = -1, .acamp = camp, .dcamp = -1, .winner = camp});
    player.open().tap("btn_readAll").waitFor("已讀1封戰報");
    player.tap("btn_readAll").waitFor("暫無未讀戰報");
}

// ---- Passing them on

TEST(Sharing, ReachesAllAndTheChosenFriends) {
    Reader player;
    auto& known = player.me().the<practice::Befriended>().pairs;
    const auto first = player.meet("甲").uid, second = player.meet("乙").uid;
    known = {{.uid = player.uid(), .taruid = first, .uname = "甲"},
             {.uid = second, .taruid = player.uid(), .uname = "乙"},
             {.uid = player.uid(), .taruid = first, .uname = "甲"}};
    the<Friends>().historyChat = {first, second};
    the<SceneMain>().showDialog<DlgBattleShare>(55, GameMode::NORMAL, 2);
    player.waitFor("scv_friend/甲").tap("scv_friend/甲").tap("scv_friend/乙").tap("scv_friend/乙").tap("chechboxW");
    player.server().refuseOnce("Battle@share");
    player.tap("btn_yes").waitFor("伺服器繁忙");
    player.settle();
    EXPECT_TRUE(the<Friends>().chatList.empty());
    player.tap("btn_yes").waitFor("戰報分享成功");
    ASSERT_EQ(the<Friends>().chatList.size(), 1);
    const auto& line = the<Friends>().chatList.front();
    EXPECT_EQ(std::tuple(line.fuser.uid, line.uid, line.log, line.type, line.sid),
              std::tuple(first, player.uid(), 55, int(GameMode::NORMAL), 2));
    EXPECT_FALSE(player.sees("btn_canel"));
}

TEST(Sharing, WithTheCountryIsntSharingWithEverybody) {
    Reader player;
    auto& country = practice::found(player.me(), "蜀");
    const auto& world = player.server().world.the<practice::Said>();
    const auto before = world.messages.size();
    for (const auto* call : {"Battle@share", "WeekBattle@shareWeekBattle"})
        player.ask({call, 0, 1, Json::array(), 1, 55, 2});
    EXPECT_EQ(country.said.messages.size(), 2u);
    EXPECT_EQ(world.messages.size(), before);
}

TEST(Sharing, ALostCountryIsToldNothing) {
    Reader player;
    the<Countries>().join({{.id = 3}, {}});
    the<SceneMain>().showDialog<DlgBattleShare>(55, GameMode::NORMAL, 2);
    player.settle();
    const auto& box = the<DlgBattleShare>().ui.get<CheckBox>("checkboxC");
    player.tap("checkboxC");
    EXPECT_TRUE(box.ticked());
    player.me().push("Country@expel", {});
    player.settle().frame();
    EXPECT_FALSE(box.ticked() || box.touchable());
}

TEST(Sharing, ALateAnswerBelongsToTheBattleThatItWasAskedFor) {
    Reader player;
    const auto mate = player.meet("甲").uid;
    player.me().the<practice::Befriended>().pairs = {{.uid = player.uid(), .taruid = mate, .uname = "甲"}};
    the<Friends>().historyChat = {mate};
    the<SceneMain>().showDialog<DlgBattleShare>(55, GameMode::NORMAL, 2);
    player.waitFor("scv_friend/甲").tap("scv_friend/甲");
    the<DlgBattleShare>().ui["btn_yes"].click();
    the<DlgBattleShare>().onClose();  // while the answer is on its way
    the<SceneMain>().showDialog<DlgBattleShare>(66, GameMode::NORMAL, 2);
    player.waitFor("戰報分享成功");
    ASSERT_EQ(the<Friends>().chatList.size(), 1);
    EXPECT_EQ(the<Friends>().chatList.front().log, 55);
    EXPECT_TRUE(player.sees("btn_canel")) << "the next one is still open";
}

TEST(Sharing, AWeeksReportTellsOfTheLastOne) {
    Reader player;
    const auto last = practice::weekOf(player.now()) - practice::week;
    player.me().the<practice::Weeks>().reports[last] = {
        .week = last, .uid = player.uid(), .game = 5, .win = 2, .fail = 3};
    DlgWeekReport::open(the<ViewGameMain>());
    player.waitFor("btn_share").wait(.5f);
    EXPECT_EQ(player.read("lb_name"), "安");
    player.tap("btn_share").waitFor("chechboxW").tap("chechboxW").tap("btn_yes").waitFor("戰報分享成功");
    EXPECT_EQ(player.server().calls("WeekBattle@shareWeekBattle"), 1);
}
