#include "practice/RoomMap.h"
#include "practice/battles/archive.h"
#include "practice/battles/fight.h"
#include "tests/Player.h"

TEST(BattleCalls, WhoFoughtFindsTheReportAndTheLog) {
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
