#include "Beginner.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Match.h"
#include "practice/servers.h"
#include "tests/practice/clock.h"

namespace {
constexpr double pace = 600;  // 25 times as fast as players play it

struct Kind {
    const char* name;
    int mode, office;
};
struct WholeMatch : testing::TestWithParam<Kind> {};

// Ordinary rooms are chosen in the lobby; the server calls into the others.
void enterFromLobby(Player& player, int mode) {
    if (mode == GameMode::NORMAL) {
        player.tap("btn_read").waitFor("pnl_dif").frame().tap("btn_go");
    } else {
        auto& room = practice::openRoom(player.server().world, mode, 1);
        practice::enter(room, player.me());
        practice::startMatch(room);
        practice::callIntoRoom(player.me(), "Alliance@change");
    }
    player.waitFor("img_mapinfo");
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(Rooms, WholeMatch,
                         testing::Values(Kind{"Normal", GameMode::NORMAL, 3}, Kind{"Emperor", GameMode::EMPEROR, 5},
                                         Kind{"Challenge", GameMode::CHALLENGE, 5},
                                         Kind{"Weekend", GameMode::WGEMPEROR, 5}, Kind{"Luoyang", GameMode::LYC, 5}),
                         [](const auto& kind) { return kind.param.name; });

TEST_P(WholeMatch, IsPlayedByTapsFromTheLobbyToTheLobby) {
    Player player;
    auto& world = player.server().world;
    practice::beginInTheMorning(world);
    world.the<practice::Pace>().pace = pace;
    player.logIn().me().role().office = GetParam().office;
    player.reachLobby();
    enterFromLobby(player, GetParam().mode);
    Beginner beginner(player);
    beginner.play();
    EXPECT_GT(beginner.marches, 0);
    EXPECT_GT(beginner.battles, 0);
    returnToLobby(player);
    EXPECT_EQ(player.me().role().rid, 0);
}
