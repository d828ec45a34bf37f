#include <gtest/gtest.h>

#include "practice/RoomMap.h"
#include "practice/rules/Match.h"
#include "practice/rules/contest.h"
#include "practice/rules/ends.h"
#include "tests/practice/clock.h"

using namespace practice;

// Else no bet would ever come out.
TEST(ContestOfRivals, ItsCampsFallOneAfterTheOtherUntilOneIsLeft) {
    constexpr int hour = 3;
    World world;
    beginInTheMorning(world);
    world.the<Pace>().pace = 3600. / hour;
    const auto now = world.now();
    const auto rid = openRoom(world, GameMode::EMPEROR, 1).rid;
    world.the<Contest>().record = {rid, now - 5, now - 4, now - 1, 0, now - 3, now - 2};
    auto& room = battleOf(world);
    const auto all = campsLeft(room).size();

    size_t most = 0, atNoon = 0;  // that fell in an hour
    for (int passed = 0, left = int(all); passed < 24 && !room.the<Match>().overTs; ++passed) {
        passTime(world, hour);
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
