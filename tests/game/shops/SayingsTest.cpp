#include "game/shops/sayings.h"

#include "game/store/config/ConfigData.h"
#include "tests/GameTest.h"

namespace {
struct Shopkeeper : GameTest {
    Shopkeeper() { the<ConfigData>().initDataLocal(); }
};
}  // namespace

TEST_F(Shopkeeper, TellsMoreOfHerselfTheBetterSheKnowsThePlayer) {
    const std::pair<int, size_t> lines[] = {{1, 7},   {10, 7},  {11, 11}, {15, 11},
                                            {16, 17}, {20, 17}, {21, 23}, {99, 23}};
    for (const auto& [intimacy, count] : lines) EXPECT_EQ(sayings("shop_talk", intimacy).size(), count) << intimacy;
}

TEST_F(Shopkeeper, OfTheLandladyHintsAtOneGift) {
    for (int gift = 501; gift <= 505; ++gift) {
        EXPECT_EQ(sayings("market_talk", gift).size(), 9u) << gift;
        EXPECT_EQ(sayings("market_favourite", gift).size(), 1u) << gift;
    }
}
