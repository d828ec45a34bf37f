#include "game/battles/LayerBattle.h"
#include "game/store/Cities.h"
#include "game/store/Login.h"

#include "core/TimeUtils.h"
#include "engine/Files.h"
#include "game/battles/lords.h"
#include "game/room/ViewGameMain.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/rooms.h"
#include "practice/battles/archive.h"
#include "tests/Player.h"
#include "tests/practice/battles/AnyBattle.h"

namespace {
// In a room where battles were fought: 1, 2, 3 ...
struct Battles : testing::Test {
    Battles() {
        player.enterRoom();
        for (int id = 1; id <= fought; ++id) {
            const auto outcome = practice::fight(battle(id));
            practice::record(player.room(), outcome.report, outcome.log);
        }
    }
    practice::Battle battle(int id) {
        auto battle = AnyBattle(uint32_t(id)).make();
        battle.startTs = player.server().world.now();
        return battle;
    }
    void watch(int64_t id, bool live = false) {
        the<ViewGameMain>().showBattle({.id = id, .live = live, .mode = GameMode::NORMAL});
    }
    void waitForField() {
        player.waitUntil([this] { return layer.watched() && player.sees("node_ui"); }, "the field");
    }
    static std::string fileOf(int64_t id) {
        return BattleLogs::getLocalBattleFilePath({GameMode::NORMAL, id, the<Login>().serverId});
    }

    static constexpr int fought = 30;
    Player player;
    LayerBattle& layer = the<LayerBattle>();
};
}  // namespace

TEST_F(Battles, AreLeftAtAnyMomentWithNothingLeftBehind) {
    std::mt19937 dice(1);
    for (int time = 0; time < 200 && !HasFailure(); ++time) {
        SCOPED_TRACE(time);
        watch(1 + dice() % fought, dice() % 2);
        player.wait(float(dice() % 40) / 10);
        if (player.sees("btn_speedup") && dice() % 2) player.tap("btn_speedup").tap("btn_speedup").wait(1);
        player.tap("btn_back");
        EXPECT_TRUE(player.sees("pnl_map"));
        EXPECT_FALSE(layer.watched());
        for (const auto* place : {"node_marks", "node_army", "node_effect", "node_bars", "node_hurt", "node_native",
                                  "node_triumph", "node_other"}) {
            auto& node = layer.ui.get<Node>(place);
            EXPECT_TRUE(node.children().empty() && !node.acting()) << place;
        }
    }
}

TEST_F(Battles, AreKeptAndAskedForAgainOnlyIfTheyCannotBeRead) {
    watch(3);
    waitForField();
    player.tap("btn_back");
    const auto text = Files::read(fileOf(3)).value_or("");
    player.server().refuseOnce("Battle@readBattleLog");
    watch(3);
    waitForField();
    player.tap("btn_back");

    watch(4);
    player.waitFor("戰鬥加載失敗~").tap("btn_yes");
    EXPECT_TRUE(player.sees("pnl_map"));
    Files::write(fileOf(3), text.substr(0, text.size() / 2));
    watch(3);
    waitForField();
    EXPECT_EQ(Files::read(fileOf(3)), text);
}

TEST_F(Battles, ALogThatGotLostIsAskedForAgainAtOnce) {
    player.server().loseOnce("Battle@readBattleLog");
    watch(5);
    player.waitFor("戰鬥加載失敗~").tap("btn_yes");
    watch(5);
    waitForField();
}

TEST_F(Battles, CanBeLeftWhileTheirLogIsAwaited) {
    player.server().loseOnce("Battle@readBattleLog");
    watch(5);
    player.wait(1).tap("btn_back").wait(12);
    EXPECT_FALSE(player.sees("網路逾時")) << "nothing is awaited any more";
}

TEST_F(Battles, ALateLogDoesntReplaceAnother) {
    watch(1);
    waitForField();
    player.tap("btn_back");
    watch(2);
    the<ViewGameMain>().endBattle();
    layer.stop();
    watch(1);
    waitForField();
    player.settle();
    EXPECT_EQ(layer.watched()->field.log.roleInfo.atk.uname,
              from<BattleLog>(Json::parse(*Files::read(fileOf(1)))).roleInfo.atk.uname);
    EXPECT_TRUE(Files::read(fileOf(2)));
}

TEST_F(Battles, HaveCaughtUpWhenTheFieldIsSeen) {
    constexpr int64_t id = 99, seconds = 10;
    constexpr double order = .75;
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    auto orders = Json::array();
    for (int i = 0; i < 100; ++i) orders.push_back(Json::parse(R"({"fight":{"def":[]}})"));
    const Json log = {
        {"startTime", now - seconds}, {"generalInfo", Json::object()}, {"roundInfo", Json::array({orders})}};
    BattleLogs::keep({GameMode::NORMAL, id, the<Login>().serverId}, log.dump());
    watch(id, true);
    waitForField();
    EXPECT_GE(double(layer.watched()->replay.place().order) * order, seconds + openingTime);
}

TEST_F(Battles, ALatecomerMeetsTheLordWhoDefendsNow) {
    const auto log = Json::parse(R"({"startTime":1,"generalInfo":{},"roundInfo":[[{"fight":{"def":[]},"nextDef":2}]],
        "roleInfo":{"def":[{"uname":"former"},{"uname":"present"}]}})");
    BattleLogs::keep({GameMode::NORMAL, 98, the<Login>().serverId}, log.dump());
    watch(98, true);
    waitForField();
    player.wait(.5f);
    EXPECT_TRUE(player.sees("present"));
    EXPECT_FALSE(player.sees("former"));
}

TEST_F(Battles, GoOnWhileTheDeviceSleeps) {
    const auto& clock = the<TimeUtils>();
    for (const bool live : {true, false}) {
        watch(1, live);
        waitForField();
        player.wait(1.5);
        the<TimeUtils>().syncServerTime(clock.getUnixTimeStamp() + 1000);
        player.wait(.2f);
        EXPECT_EQ(layer.watched()->replay.isOver(), live);
        player.tap("btn_back");
    }
}

TEST_F(Battles, ShowWhoWon) {
    for (int id = 1; id <= fought; ++id) {
        SCOPED_TRACE(id);
        watch(id, true);
        waitForField();
        the<TimeUtils>().syncServerTime(the<TimeUtils>().getUnixTimeStamp() + 1000);
        player.waitUntil([this] { return layer.watched()->replay.isOver(); }, "the end");
        const auto& field = layer.watched()->field;
        EXPECT_EQ(field.attackersWon(), practice::fight(battle(id)).attackerWon);
        const bool bothStand = field.attackers.soldiers() > 0 && field.defenders.soldiers() > 0;
        player.waitFor(bothStand ? "sp_end" : "img_won").wait(1);
        EXPECT_EQ(player.sees("img_won"), !bothStand);
        player.tap("btn_back");
    }
}

TEST_F(Battles, OnlyTheirOwnExitLeadsBackToTheFriends) {
    const WatchBattle shared{.id = 1, .mode = GameMode::NORMAL, .fromFriends = true};
    tell(shared);
    waitForField();
    tell(CentreOn{the<Cities>().citysInfo.begin()->first});
    player.settle();
    EXPECT_FALSE(player.sees("btn_findFriend"));
    watch(2);
    waitForField();
    player.tap("btn_back");
    player.settle();
    EXPECT_FALSE(player.sees("btn_findFriend")) << "this one was opened elsewhere";
    tell(shared);
    waitForField();
    player.tap("btn_back").waitFor("btn_findFriend");
}

TEST_F(Battles, EndWithTheMatch) {
    for (const float after : {0.f, .1f, 3.f}) {
        watch(1);
        player.wait(after);
        tell(GameOver{.who = {}, .room = {}, .mine = true});
        EXPECT_FALSE(layer.watched());
        player.wait(6);
        EXPECT_FALSE(player.sees("戰鬥加載失敗~"));
        EXPECT_FALSE(player.sees("pnl_play"));
    }
}

TEST_F(Battles, HaveAFileEachAndInvalidOnesHaveNone) {
    std::set<std::string> files;
    const BattleKey real[] = {{GameMode::NORMAL, 15, 312},  {GameMode::NORMAL, 153, 12},
                              {GameMode::EMPEROR, 15, 312}, {GameMode::CHALLENGE, 15, 312},
                              {GameMode::LYC, 15, 312},     {GameMode::WGEMPEROR, 15, 312}};
    for (const auto& battle : real) files.insert(BattleLogs::getLocalBattleFilePath(battle));
    EXPECT_EQ(files.size(), std::size(real));
    for (const BattleKey& battle : {BattleKey{0, 1, 1}, {6, 1, 1}, {1, 0, 1}, {1, -1, 1}, {1, 1, 0}})
        EXPECT_EQ(BattleLogs::getLocalBattleFilePath(battle), "");
}
