#include "game/store/Pacts.h"

#include <gtest/gtest.h>

namespace {
constexpr int64_t me = 1, liu = 2, sun = 3, cao = 4;
using Tie = Pacts::Tie;
}  // namespace

TEST(Pacts, TellWhoIsCloseToThePlayer) {
    Pacts pacts(me, {{10, me, liu, 0}, {11, sun, me, 0}, {12, cao, 5, 1}, {13, 6, 7, 0}});
    EXPECT_EQ(pacts.tieTo(liu), Tie::asked);
    EXPECT_EQ(pacts.tieTo(sun), Tie::asks);
    EXPECT_EQ(pacts.tieTo(cao), Tie::elsewhere);
    EXPECT_EQ(pacts.tieTo(6), Tie::none) << "what others ask each other is nobody's business";
    EXPECT_EQ(pacts.partnerOf(cao), 5);
    EXPECT_EQ(pacts.requestFrom(sun), 11);
    EXPECT_EQ(pacts.ally(), 0);
}

TEST(Pacts, AreRightInWhateverWayTheNewsCome) {
    struct Case {
        const char* name;
        std::vector<AllianceRecord> news;
        Tie liu;
        int64_t ally;
    };
    const Case cases[] = {
        {"a request, told twice", {{10, liu, me, 0}, {10, liu, me, 0}}, Tie::asks, 0},
        {"taken back, by its owner alone", {{10, liu, me, 0}, {10, liu, 0, 2}}, Tie::none, 0},
        {"taken back, as if it still waited", {{10, liu, me, 0}, {10, liu, 0, 0}}, Tie::none, 0},
        {"taken back, with both names", {{10, liu, me, 0}, {10, liu, me, 2}}, Tie::none, 0},
        {"the player's own, rejected", {{10, me, liu, 0}, {10, me, liu, 2}}, Tie::none, 0},
        {"accepted", {{10, me, liu, 0}, {10, me, liu, 1}, {10, me, liu, 1}}, Tie::ally, liu},
        {"accepted before the request is answered", {{10, me, liu, 1}, {10, me, liu, 0}}, Tie::ally, liu},
        {"asked again, and the first one's end told twice",
         {{10, liu, me, 0}, {10, liu, 0, 2}, {12, liu, me, 0}, {10, liu, 0, 2}},
         Tie::asks,
         0},
        {"both ask, and the player's own ends", {{10, me, liu, 0}, {11, liu, me, 0}, {10, me, liu, 2}}, Tie::asks, 0},
        {"both ask, and the other's ends", {{10, me, liu, 0}, {11, liu, me, 0}, {11, liu, 0, 2}}, Tie::asked, 0},
        {"both ask, and one is accepted before the other ends",
         {{10, me, liu, 0}, {11, liu, me, 0}, {10, me, liu, 1}, {11, liu, 0, 2}},
         Tie::ally,
         liu},
        {"others find each other", {{10, me, liu, 0}, {11, liu, sun, 1}}, Tie::elsewhere, 0},
    };
    for (const auto& [name, news, tie, ally] : cases) {
        SCOPED_TRACE(name);
        Pacts pacts(me, {});
        for (const auto& record : news) pacts.take(record);
        EXPECT_EQ(pacts.tieTo(liu), tie);
        EXPECT_EQ(pacts.ally(), ally);
    }
}

TEST(Pacts, OneOfferThatIsTakenBackLeavesTheOthersWaiting) {
    Pacts pacts(me, {{10, liu, me, 0}, {11, sun, me, 0}});
    pacts.take({10, liu, 0, 2});
    EXPECT_TRUE(pacts.isAsked());
    pacts.take({11, sun, 0, 2});
    EXPECT_FALSE(pacts.isAsked());
    pacts.take({12, cao, me, 0});
    pacts.take({13, me, liu, 1});
    EXPECT_FALSE(pacts.isAsked()) << "he has an ally";
    pacts.part();
    EXPECT_FALSE(pacts.isAsked()) << "what was offered before is long over";
}
