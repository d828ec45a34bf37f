#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/troops/DlgUseItem.h"

#include "game/cities/DlgPlan.h"
#include "game/scene/SceneMain.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/reserves.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "tests/game/troops/Commander.h"

namespace {
constexpr int cards = 102, conscriptCard = 103;  // items
constexpr int conscripts = 1000;

struct Hurried : Commander {
    void open(const Haste& haste) {
        the<SceneMain>().showDialog<DlgUseItem>(haste, [this](const Json&) { ++done; });
        frame();
    }
    void openConscription() { open({ConfigTactics::ZBMM, home()}); }
    int64_t owned(int item) { return me().the<practice::Belongings>().items.find(item)->amount; }
    // What both sides know is the same.
    void compare() {
        settle();
        const auto& user = the<RoleState>();
        EXPECT_EQ(user.uinfo.money, me().role().money);
        EXPECT_EQ(user.uinfo.food, purse().food);
        EXPECT_EQ(the<Bag>().getItemById(cards).amount, owned(cards));
        EXPECT_EQ(the<Bag>().getItemById(conscriptCard).amount, owned(conscriptCard));
        EXPECT_EQ(garrisonIn(home()).reserve.whole(), reserve(home()));
    }

    int done = 0;
};
}  // namespace

TEST(UseItem, IsPaidForOnceWithCardsOrGold) {
    Hurried player;
    const int before = player.reserve(player.home());
    for (const auto* button : {"btn_idea", "btn_yuanbao"}) {
        player.openConscription();
        EXPECT_THAT(player.read("lb_title"), testing::HasSubstr("最多" + std::to_string(conscripts) + "名"));
        player.order(button);
        EXPECT_FALSE(player.sees("btn_idea"));
        player.compare();
    }
    EXPECT_EQ(player.done, 2);
    EXPECT_EQ(player.reserve(player.home()), before + 2 * conscripts);
    EXPECT_EQ(conscriptionsToday().left, conscriptionsToday().allowed - 2);
}

TEST(UseItem, TwoFingersOnBothButtonsPayOnce) {
    Hurried player;
    player.openConscription();
    player.press(player.aim("btn_idea"), 0).press(player.aim("btn_yuanbao"), 1).frame().release(0).release(1);
    player.settle();
    EXPECT_EQ(player.server().calls("City@addReserve"), 1);
    player.compare();
}

TEST(UseItem, ARefusalLeavesItOpenAndCostsNothing) {
    Hurried player;
    player.openConscription();
    player.server().refuseOnce("City@addReserve");
    player.tap("btn_yuanbao").waitFor("伺服器繁忙");
    player.compare();
    EXPECT_EQ(player.done, 0);
    player.order("btn_idea");
    EXPECT_EQ(player.done, 1);
    player.compare();
}

TEST(UseItem, AnAnswerThatComesTooLateStillCounts) {
    Hurried player;
    player.openConscription();
    player.tap("btn_idea");
    the<SceneMain>().closeAllDialog();
    player.settle();
    EXPECT_EQ(player.done, 1);
    player.compare();
}

// A slow line makes one try again.
TEST(UseItem, OpenedAnewItClosesWithTheAnswerThatWasStillOnItsWay) {
    Hurried player;
    player.server().world.the<practice::Delivery>() = {.answersLate = 2};
    for (int time = 0; time < 2; ++time) {
        the<SceneMain>().closeAllDialog();
        player.openConscription();
        player.tap("btn_yuanbao");
    }
    player.wait(3);
    player.settle();
    EXPECT_FALSE(player.sees("btn_yuanbao"));
    EXPECT_EQ(player.server().calls("City@addReserve"), 1);
    player.compare();
}

TEST(UseItem, AShortageTakesAsManyCardsAsItNeeds) {
    const struct {
        int64_t shortage;
        int cards;
    } cases[] = {{1, 1}, {80'000, 1}, {80'001, 2}, {400'000, 5}};
    for (const auto& [shortage, needed] : cases) {
        SCOPED_TRACE(shortage);
        Hurried player;
        const auto eaten = the<RoleState>().uinfo.food + shortage;
        player.open({ConfigTactics::WGFD, player.home(), [eaten] { return eaten; }});
        const auto before = player.owned(cards);
        player.order("btn_idea");
        EXPECT_EQ(player.owned(cards), before - needed);
        player.compare();
    }
}

TEST(UseItem, MissingCardsLeadToTheWorkshop) {
    Hurried player;
    player.open({ConfigTactics::WGFD, player.home(), [] { return 10'000'000; }});
    player.order("btn_idea");
    EXPECT_EQ(player.server().calls("Role@addFood"), 0);
    EXPECT_TRUE(the<SceneMain>().findDialog<DlgPlan>());
}

TEST(UseItem, ClosesOnceNothingIsLeftToHurry) {
    Hurried player;
    int64_t left = 100;
    player.open({ConfigTactics::LBZS, player.home(), [&left] { return left; }});
    player.wait(2);
    EXPECT_TRUE(player.sees("btn_yuanbao"));
    left = 0;
    player.tap("btn_yuanbao");
    player.settle();
    EXPECT_FALSE(player.sees("btn_yuanbao"));
    EXPECT_EQ(player.server().calls("City@completeCity"), 0);
}
