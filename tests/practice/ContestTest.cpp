#include <gtest/gtest.h>

#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/Match.h"
#include "practice/rules/contest.h"
#include "practice/rules/ends.h"

using namespace practice;

// Else no bet would ever come out.
TEST(ContestOfRivals, ItsCampsFallOneAfterTheOtherUntilOneIsLeft) {
    constexpr int hour = 3, day = 86'400, morning = 3600;
    World world;
    world.ahead = double(morning - world.now() % day);
    world.the<Pace>().pace = 3600. / hour;
    const auto now = world.now();
    const auto rid = openRoom(world, GameMode::EMPEROR, 1).rid;
    world.the<Contest>().record = {rid, now - 5, now - 4, now - 1, 0, now - 3, now - 2};
    auto& room = battleOf(world);
    const auto all = campsLeft(room).size();

    size_t most = 0, atNoon = 0;  // that fell in an hour
    for (int passed = 0, left = int(all); passed < 24 && !room.the<Match>().overTs; ++passed) {
        for (int i = 0; i < hour; ++i) {
            ++world.ahead;
            for (const auto each : eachSecond()) each(world);
        }
        const int before = std::exchange(left, int(campsLeft(room).size()));
        most = std::max(most, size_t(before - left));
        if (passed == 12) atNoon = size_t(left);
    }
    EXPECT_TRUE(room.the<Match>().overTs);
    EXPECT_LT(most, all / 5);
    EXPECT_GT(atNoon, all / 4);
    EXPECT_LT(atNoon, all * 3 / 4);
    EXPECT_TRUE(std::ranges::any_of(room.the<RoomMap>().camps, [](const auto& camp) { return camp.second.rank == 1; }));
}
