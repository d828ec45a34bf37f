#include "game/cities/DlgPlan.h"
#include "game/room/ViewGameMain.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "tests/game/cities/Mayor.h"

namespace {
constexpr int copperCard = 101;

struct Workshop : Mayor {
    Workshop() {  // at once, while the room still asks the same for its marks
        DlgPlan::open(the<ViewGameMain>());
        settle();
    }
    int64_t cards() { return the<Bag>().getItemById(copperCard).amount; }
};
}  // namespace

TEST(Workshop, ACardKeepsItBusyAndTenHoursAreTheMost) {
    Workshop player;
    const auto before = player.cards();
    player.server().refuseOnce("Tactics@product");
    player.tap("btn_study").settle();
    EXPECT_EQ(player.cards(), before);
    EXPECT_EQ(player.read("Text_Time"), "00:00:00");

    constexpr int lasting = 20 * 60, most = 36'000 / lasting;
    for (int i = 0; i <= most; ++i) player.tap("btn_study").settle();
    EXPECT_EQ(player.cards(), before + most + 1);
    player.tap("btn_study").settle();
    EXPECT_EQ(player.cards(), before + most + 1) << "too much waits";
    player.wait(lasting + 2);
    player.tap("btn_study").settle();
    EXPECT_EQ(player.cards(), before + most + 2);
}

TEST(Workshop, GoldClearsTheWork) {
    Workshop player;
    const auto gold = player.me().role().money;
    player.tap("btn_cool").waitFor("當前冷卻時間為0,不需要加速。");
    player.tap("btn_study").settle().wait(2);
    player.tap("btn_cool").waitFor("確定消耗2元寶，清除生產的冷卻時間");
    player.tap("btn_yes").settle();
    EXPECT_EQ(player.read("Text_Time"), "00:00:00");
    EXPECT_EQ(player.me().role().money, gold - 2);
    EXPECT_EQ(the<RoleState>().uinfo.money, gold - 2);
}
