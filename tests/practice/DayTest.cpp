#include <gtest/gtest.h>

#include "Achiever.h"
#include "game/store/formulas/tactics.h"
#include "practice/Belongings.h"
#include "practice/rules/countries.h"

using namespace practice;

TEST(Day, ResetsDailyLimitsAtFive) {
    constexpr int64_t day = 86'400, fourFiftyNine = 21 * 3600 - 60;  // five in the morning, in China
    Achiever lord;
    lord.world.ahead += double((fourFiftyNine - lord.world.now() % day + day) % day);
    lord.world.the<Pace>().pace = 1;
    lord.play();
    lord.pass(1);
    const auto other = lord.rival.uid;
    lord.me.role().alliance = other;
    found(lord.me, "安國");
    enthrone(lord.me);
    lord.ask({"Country@canonized", other});

    const auto uses = [&](const Json& call) {
        constexpr int noLimit = 50;
        for (int times = 0; times < noLimit; ++times) try {
                garrisonOf(roomOf(lord.me), lord.home, lord.me.uid)->reserve = 0;
                lord.ask(call);
            } catch (const Refusal&) {
                return times;
            }
        return noLimit;
    };
    const std::pair<Json, int> limited[] = {{{"City@addReserve", lord.home, 1}, 5},
                                            {{"Support@requestSupport", other, "速來"}, 5},
                                            {{"Country@playWithConcubines", other}, 2}};
    for (const auto& [call, limit] : limited) EXPECT_EQ(uses(call), limit) << call.dump();
    lord.pass(50);
    for (const auto& [call, limit] : limited) EXPECT_EQ(uses(call), 0) << call.dump();
    lord.pass(10);
    for (const auto& [call, limit] : limited) EXPECT_EQ(uses(call), limit) << call.dump();
}

TEST(Day, EachMatchHasItsConscriptions) {
    Achiever lord;
    lord.me.the<Belongings>().used.update({{"itemid", tactics::conscription}, {"times", 5}});
    lord.play();
    EXPECT_EQ(lord.me.the<Belongings>().used.find(tactics::conscription), nullptr);
}
