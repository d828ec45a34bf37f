#include <gmock/gmock.h>

#include "Owner.h"
#include "game/goods/DlgChestChange.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "practice/Delivery.h"
#include "practice/Dice.h"

namespace {
constexpr int wood = 501, bronze = 502, iron = 503;
constexpr int64_t hour = 3600, day = 24 * hour;

struct Victor : Owner {
    explicit Victor(const std::vector<int>& kinds) : Owner({}, kinds) { openTab(); }

    Victor& openTab() {
        tap("btn_chest").frame();
        settle();
        return *this;
    }
    void pass(int64_t seconds) { server().world.ahead += double(seconds); }
    std::vector<int> kinds() {
        std::vector<int> all;
        for (const auto& chest : the<Bag>().chestData) all.push_back(chest.boxId);
        return all;
    }
    void compareChests() {
        const auto& bag = the<Bag>();
        EXPECT_EQ((Json{bag.chestData, bag.throwChestData}), ask({"Victorybox@getVictorybox"}));
    }
    // Where a finger takes hold of a slot, counted from 1.
    Vec slot(int number) {
        const auto& on = widget("pnl_chest");
        const Vec corners[] = {{254, 413}, {538, 413}, {254, 214}, {538, 214}};
        return on.toScene(corners[number - 1] - Vec{106, 93});
    }
    Victor& exchange(int from, int to) {
        carry(slot(from), slot(to));
        settle();
        return *this;
    }
};
}  // namespace

TEST(Chests, CountDownOneAfterTheOther) {
    Victor player({wood, bronze});
    EXPECT_TRUE(player.sees("計時中...") && player.sees("等待中..."));
    EXPECT_FALSE(player.widget("btn_use").touchable());
    player.pass(day + hour);
    player.tap("btn_close").frame().tap("btn_bag").frame();
    player.openTab();
    EXPECT_TRUE(player.sees("可開箱") && player.sees("計時中..."));
    EXPECT_EQ(player.server().ask(player.me(), {"Victorybox@openBox", 2}), Json()) << "only the first can be opened";
    player.compareChests();
}

TEST(Chests, CountDownInWholeMinutesThatHaveBegun) {
    Victor player({wood});
    for (const auto& [seconds, left] : {std::pair{2, "1天0時0分"}, {90, "0天23時59分"}, {23 * 3600, "0天0時59分"}}) {
        player.pass(seconds);
        player.settle().wait(1.5f);
        EXPECT_EQ(player.read("pnl_time/Text_time"), "開啟倒計時：" + std::string(left));
    }
}

TEST(Chests, WhatIsInThemIsThePlayers) {
    Victor player({wood, bronze});
    player.pass(3 * day);
    player.tap("btn_close").frame().tap("btn_bag").frame();
    player.openTab();
    player.server().refuseOnce("Victorybox@openBox");
    player.tap("btn_use").waitFor("伺服器繁忙").wait(2);
    EXPECT_TRUE(player.reaches("btn_close"));
    player.tap("btn_use").waitFor("木寶箱");
    player.confirm();
    player.compareAccounts();
    player.compareChests();
    player.wait(6);
    EXPECT_TRUE(player.reaches("btn_close"));
    EXPECT_THAT(player.kinds(), testing::ElementsAre(bronze));
}

TEST(Chests, AGeneralWhoWasInOneIsPresentedOnceItsContentsAreRead) {
    constexpr int silver = 504, from = 2000, to = 2500;  // of 10000: then Gao Shun is in it
    Victor player({silver});
    player.pass(3 * day);
    player.tap("btn_close").frame().tap("btn_bag").frame();
    player.openTab();
    auto& dice = player.me().the<practice::Dice>();
    for (int seed = 1, roll = 0; roll < from || roll >= to; ++seed) {
        dice.seed(player.me().uid, seed);
        roll = practice::Dice(dice).roll(10'000);
    }
    player.tap("btn_use").waitFor("btn_yes").wait(5);
    EXPECT_FALSE(player.sees("img_info"));
    player.tap("btn_yes").waitFor("img_info");
}

TEST(Chests, ChangePlacesAndGoBackWhenRefused) {
    Victor player({wood, bronze, iron});
    player.exchange(1, 2);
    EXPECT_THAT(player.kinds(), testing::ElementsAre(bronze, wood, iron));
    player.server().refuseOnce("Victorybox@changePos");
    player.exchange(3, 1);
    EXPECT_THAT(player.kinds(), testing::ElementsAre(bronze, wood, iron));
    player.wait(2);
    player.exchange(1, 4);
    EXPECT_TRUE(player.sees("無法與空箱格交換"));
    player.compareChests();
}

// Both times the same one is dropped on the same other, which isn't a tap that was repeated.
TEST(Chests, ThatChangePlacesAndAtOnceChangeBackStandAsBefore) {
    Victor player({wood, bronze, iron});
    player.server().world.the<practice::Delivery>().answersLate = 4;
    for (int i = 0; i < 2; ++i) {
        player.carry(player.slot(1), player.slot(2));
        player.heartbeat();
    }
    player.settle();
    EXPECT_THAT(player.kinds(), testing::ElementsAre(wood, bronze, iron));
}

TEST(Chests, ADiscardedOneGivesItsHoursToTheNext) {
    Victor player({wood, bronze});
    player.tap("btn_throw");
    player.confirm();
    EXPECT_THAT(player.kinds(), testing::ElementsAre(bronze));
    EXPECT_EQ(the<Bag>().chestData[0].costTime, 2 * hour);
    player.compareChests();
}

TEST(Chests, ADiscardedOneThatStillShowsTakesNoOtherWithIt) {
    Victor player({wood, bronze, iron});
    player.as(player.me()).ask({"Victorybox@removeVictorybox", 1});  // its answer has got lost
    EXPECT_THAT(player.kinds(), testing::ElementsAre(wood, bronze, iron));
    player.tap("btn_throw");
    player.confirm();
    EXPECT_THAT(player.kinds(), testing::ElementsAre(bronze, iron));
    player.compareChests();
}

TEST(Chests, StandInTheirPlacesInWhateverOrderTheyAreTold) {
    Victor player({wood, bronze, iron});
    auto told = player.me().the<practice::Chests>().slots;
    std::ranges::reverse(told);
    player.me().push("Chest@uniteChestBox", told);
    player.settle();
    EXPECT_THAT(player.kinds(), testing::ElementsAre(wood, bronze, iron));
}

TEST(Chests, MoreThanThereIsRoomForAreChosenFrom) {
    Victor player({wood, bronze, iron, 504, 505});
    ASSERT_TRUE(the<SceneMain>().findDialog<DlgChestChange>());
    const auto tapChest = [&](const char* side, int place) {
        dynamic_cast<Widget&>(*player.widget(side).children()[size_t(place)]).click();
        player.frame();
    };
    tapChest("pnl_keep", 1);                // the bronze one goes
    practice::giveChest(player.me(), 506);  // one more while the choice is open
    const auto& own = player.me().the<practice::Chests>();
    player.me().push("Chest@killChestBox", {own.slots, own.overflow});
    player.settle();

    tapChest("pnl_throw", 1);  // the last one comes in its place
    player.tap("btn_change");
    player.confirm();
    EXPECT_THAT(player.kinds(), testing::ElementsAre(wood, 506, iron, 504));
    EXPECT_TRUE(player.sees("您丟棄了2個寶箱，減少計時中的寶箱倒計時4小時"));
    player.compareChests();
}

TEST(Chests, ThatFillBothSidesCanStillChangePlaces) {
    Victor player({wood, bronze, iron, 504, 505, 506, 505, 506});
    const auto tapChest = [&](const char* side, int place) {
        dynamic_cast<Widget&>(*player.widget(side).children()[size_t(place)]).click();
        player.frame();
    };
    tapChest("pnl_throw", 0);
    EXPECT_TRUE(player.sees("請先在左邊選一個要丟棄的寶箱"));
    tapChest("pnl_keep", 1);
    tapChest("pnl_throw", 0);
    player.tap("btn_change");
    player.confirm();
    EXPECT_THAT(player.kinds(), testing::ElementsAre(wood, 505, iron, 504));
}
