#include "tests/game/guide/Newcomer.h"

namespace {
constexpr int shangyong = 10043;

bool isHis(int cid) {
    const auto& user = the<UserData>();
    return user.isSelf(user.citysInfo.find(cid)->uid);
}
}  // namespace

TEST(Tutorial, LeadsANewPlayerByTapsToTheFirstVictoryAndOn) {
    Newcomer player;
    player.enter().followUntil(9);
    ASSERT_EQ(player.ended(), 9);
    player.waitUntil([] { return isHis(shangyong); }, "the first victory", 120);
    player.settle();
    player.followUntil(12);
    EXPECT_EQ(player.ended(), 12);
    EXPECT_EQ(player.me().role().guideStep, 12);
    EXPECT_FALSE(player.learns());
}
