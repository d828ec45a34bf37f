#include "game/shops/sayings.h"

#include <gtest/gtest.h>

TEST(Shopkeeper, TellsMoreOfHerselfTheBetterSheKnowsThePlayer) {
    const auto stranger = shopkeeper::talk(10), guest = shopkeeper::talk(11), friendly = shopkeeper::talk(20),
               close = shopkeeper::talk(21);
    EXPECT_EQ(stranger.size(), 7u);
    EXPECT_EQ(guest.data(), stranger.data() + stranger.size()) << "she explains the shop only once";
    EXPECT_EQ(guest.size(), 11u);
    EXPECT_EQ(friendly.size(), 17u);
    EXPECT_EQ(close.size(), 23u);
}
