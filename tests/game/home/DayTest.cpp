#include "Doors.h"
#include "practice/rules/Match.h"
#include "tests/OtherClient.h"
#include "tests/game/guide/Newcomer.h"
#include "tests/game/room/Beginner.h"
#include "tests/manners.h"

namespace {
struct Day : testing::TestWithParam<Manner> {};

// Only officials are at home in the lobby, and it takes more than one match to become one.
void promote(Player& player) {
    constexpr int governor = 5;
    player.me().role().office = governor;
    player.me().push("Role@upInfo", {{"office", governor}});
    player.settle();
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(Told, Day, testing::ValuesIn(manners), [](const auto& manner) { return manner.param.name; });

// However the servers tell of it, he knows in the evening what he has.
TEST_P(Day, LeadsANewLordFromTheFirstLessonToTheLobby) {
    Newcomer player;
    auto& world = player.server().world;
    world.the<practice::Delivery>() = GetParam().delivery;
    Doors doors(player);

    player.learn();
    world.the<practice::Pace>().pace = 600;
    player.win();
    promote(player);
    doors.openAll();
    Beginner(player).play();
    returnToLobby(player);

    tapThrough(player, {"btn_usemine"});
    player.followUntil(17);
    doors.openAll();

    world.the<practice::Delivery>() = {};
    player.wait(3);
    player.settle();
    player.compareAccounts();
}
