#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Choices.h"
#include "practice/RoomMap.h"
#include "practice/battles/archive.h"
#include "practice/battles/fight.h"
#include "practice/trade.h"
#include "tests/Player.h"

TEST(BattleCalls, BothSidesFindTheReportAndTheLog) {
    Player player;
    player.reachLobby();
    auto& world = player.server().world;
    const auto uid = player.server().role().uid;
    auto& room = practice::openRoom(world, GameMode::NORMAL, 1);
    practice::enter(room, world.player(uid));

    practice::Battle battle{.startTs = world.now() - 100, .defenders = {practice::bandits(1, 1)}};
    battle.attacker = battle.defenders[0];
    Json lastLog;
    for (const int64_t attacker : {uid, uid + 1, uid}) {
        ++battle.id;
        battle.attacker.uid = attacker;
        const auto outcome = practice::fight(battle);
        practice::record(room, outcome.report, outcome.log);
        lastLog = outcome.log;
    }
    const auto marks = [&] {
        std::map<int, int> read;
        for (const auto& report : player.ask({"Battle@getMyBattles"})) read[report["id"]] = report["aread"];
        return read;
    };
    EXPECT_EQ(marks(), (std::map<int, int>{{1, 0}, {3, 0}}));
    player.ask({"Battle@readBattle", {1, 2}});
    EXPECT_EQ(marks(), (std::map<int, int>{{1, 1}, {3, 0}}));
    const auto text = player.ask({"Battle@readBattleLog", GameMode::NORMAL, 3, 1000});
    ASSERT_TRUE(text.is_string());
    EXPECT_EQ(Json::parse(text.get<std::string>()), lastLog);

    practice::record(room, {.id = 4, .auid = uid, .ets = world.now() + 30}, {});
    EXPECT_EQ(marks().count(4), 0) << "the end is told while it can be watched";
    while (++battle.id < 1000) practice::record(room, {.id = battle.id}, {});
    EXPECT_TRUE(player.ask({"Battle@readBattleLog", GameMode::NORMAL, 3, 1000}).is_null()) << "it is kept for ever";
}

TEST(ChallengeCalls, FriendsFightWithoutALossAndBothReadOfIt) {
    Player player;
    player.logIn();
    auto& world = player.server().world;
    auto& friendly = world.addPlayer();
    friendly.role() = {.uid = friendly.uid, .uname = "子敬", .level = 1, .force = 2, .office = 1};
    practice::endow(friendly);
    const auto gid = player.me().the<practice::Army>().generals.begin()->first;
    EXPECT_TRUE(player.ask({"Challenge@challenge", player.me().uid}).is_null()) << "nobody fights himself";
    player.ask({"Challenge@saveArray", {0, gid, 0, 0, 0, 0, 0, 0, 0}});
    EXPECT_EQ(player.ask({"Challenge@getArray"}), "0,0;0," + std::to_string(gid) + ";0,0;0,0;0,0;0,0;0,0;0,0;0,0");
    EXPECT_TRUE(player.ask({"Challenge@challenge", friendly.uid}).is_null()) << "nor strangers";
    player.ask({"Friend@apply", friendly.uid});
    player.as(friendly).ask({"Friend@apply", player.me().uid});
    const auto id = player.ask({"Challenge@challenge", friendly.uid})["bid"];
    EXPECT_EQ(player.ask({"Challenge@getChallenge"}), Json::array({{{"bid", id}, {"defUid", friendly.uid}}}));
    EXPECT_TRUE(player.ask({"Challenge@getChallengelog"}).empty()) << "it still goes on";
    player.me().the<practice::Choices>().language = "ko_kr";
    const auto log = player.ask({"Battle@readBattleLog", GameMode::CHALLENGE, id, 2});
    EXPECT_EQ(Json::parse(log.get<std::string>())["roleInfo"]["def"]["uname"], "자경");
    world.ahead += 3600;
    for (auto* lord : {&player.me(), &friendly}) {
        const auto reports = player.as(*lord).ask({"Challenge@getChallengelog"});
        ASSERT_EQ(reports.size(), 1);
        EXPECT_EQ(reports[0]["victory"], friendly.uid) << "one against six";
    }
}
