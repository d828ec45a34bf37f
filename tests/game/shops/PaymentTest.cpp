#include "Customer.h"
#include "core/TimeUtils.h"
#include "game/store/Bag.h"
#include "practice/Delivery.h"
#include "tests/NativeStandIn.h"

TEST(Payment, HoweverItEndsItIsCreditedOnce) {
    struct Way {
        const char* button;
        int seconds;
        bool paid, told;
    };
    const Way ways[] = {{"btn_cancel", 5, false, false},
                        {"btn_success", 5, true, true},
                        {"btn_finish", 5, true, false},
                        {"btn_late", 70, true, true},
                        {"btn_never", 70, true, false}};
    Customer player;
    player.enterLobby().tap("btn_add").waitFor("btn_fee");
    player.settle();
    for (const auto& [button, seconds, paid, told] : ways) {
        SCOPED_TRACE(button);
        const auto gold = player.gold();
        const auto before = player.credited();
        player.tap("item2/btn_fee").waitFor(button);
        player.tap(button);
        player.wait(float(seconds));
        EXPECT_EQ(player.credited() - before, size_t(paid));
        EXPECT_EQ(player.gold() > gold, paid);
        player.settle();
        EXPECT_EQ(player.shownGold(), player.gold());
    }
}

TEST(Payment, AMembershipIsSoldOnceAndGivesItsReward) {
    Customer player;
    player.enterLobby().tap("btn_vip").waitFor("btn_vipN");
    player.tap("btn_vipN").waitFor("btn_late").tap("btn_late");
    player.wait(62);
    player.waitFor("pnl_openedN", 10);
    const auto packs = the<Bag>().getItemById(302).amount;
    player.tap("btn_vipN");
    player.settle();
    EXPECT_EQ(the<Bag>().getItemById(302).amount, packs + 2);
    player.compareAccounts();
    player.me().push("Role@refreshVipFetch", Json());  // this morning's, late
    player.settle().wait(2);
    player.tap("btn_vipN").waitFor("今日獎勵已領取");
    player.settle().frame();
    EXPECT_FALSE(player.widget("btn_vipN").touchable());
}

namespace {
// Where a real store would be, which tells the practice server nothing.
struct StoreCustomer : Player {
    using Player::Player;
    NativeStandIn& store() { return dynamic_cast<NativeStandIn&>(*NativeSide::here); }
    bool isForSale(const std::string& button) { return dynamic_cast<Button&>(widget(button)).bright(); }
    void buy(const std::string& button, const Json& result) {
        store().answers["PlatformPay"] = result;
        tap(button);
        settle();
        wait(1.5f);
    }
};
}  // namespace

TEST(Payment, OnlyAConfirmedOneTakesAMembershipOffTheShelfAndNotForEver) {
    StoreCustomer player("googleplay");
    player.reachLobby().tap("btn_vip").waitFor("btn_vipN");
    for (const auto* result : {"finish", "cancel"}) {
        player.buy("btn_vipN", result);
        EXPECT_TRUE(player.isForSale("btn_vipN")) << result;
    }
    player.buy("btn_vipN", "success");
    EXPECT_FALSE(player.isForSale("btn_vipN"));
    EXPECT_TRUE(player.isForSale("btn_vipS"));
    player.server().world.ahead += 3600;
    player.settle();
    player.wait(12);  // the clock comes with the heartbeat
    EXPECT_TRUE(player.isForSale("btn_vipN")) << "the card never came";
}

TEST(Payment, WhatAStoreDoesntNameIsntTakenForTheLatestOrder) {
    StoreCustomer player("appstoretw");
    player.reachLobby().tap("btn_add").waitFor("btn_fee");
    player.settle();
    player.buy("btn_fee", Json());  // a parent has to agree
    player.tap("btn_close").tap("btn_vip").waitFor("btn_vipN");
    player.buy("btn_vipN", Json());
    player.store().finish("PlatformPay", "success");
    player.wait(1.5f);
    EXPECT_TRUE(player.isForSale("btn_vipN"));
    player.store().finish("PlatformPay", "cancel");
    player.wait(1.5f);
    player.buy("btn_vipN", "success");
    EXPECT_FALSE(player.isForSale("btn_vipN"));
}

// Whichever of the orders is answered first, and wherever the player is by then.
TEST(Payment, IsMadeOnceByAPlayerWhoWaitsOnAndBuysAnew) {
    constexpr double soon = 12, late = 30;
    for (const auto& [first, second] : {std::pair(soon, late), {late, 0.}}) {
        SCOPED_TRACE(first);
        StoreCustomer player("googleplay");
        player.store().answers["PlatformPay"] = "success";
        player.reachLobby().tap("btn_add").waitFor("btn_fee");
        player.settle();
        auto& delay = player.server().world.the<practice::Delivery>().answersLate;
        delay = first;
        player.tap("btn_fee").waitFor("網路連接逾時，請重新登入", 11);
        delay = second;
        player.tap("btn_no").wait(1);
        player.tap("btn_fee").wait(.2f);
        delay = 0;
        player.wait(float(late) + 1);
        EXPECT_EQ(player.server().calls("Charge@charge"), 2);
        EXPECT_EQ(player.store().calls["PlatformPay"].size(), 1u);
        if (player.sees("btn_no")) player.tap("btn_no").wait(1);
        player.tap("btn_fee").wait(1);
        EXPECT_EQ(player.store().calls["PlatformPay"].size(), 2u) << "another purchase";
    }
}

TEST(Payment, WhatArrivesWhileThePlayerIsAwayIsThereAtTheNextLogin) {
    Customer player;
    player.enterLobby().tap("btn_add").waitFor("btn_fee").tap("btn_fee").waitFor("btn_late").tap("btn_late").wait(1);
    const auto gold = player.gold();
    player.server().drop();
    player.wait(70);
    EXPECT_GT(player.gold(), gold);
    player.logIn().reachLobby();
    EXPECT_EQ(player.shownGold(), player.gold());
    EXPECT_EQ(player.credited(), 1u);
}

// The gold may be credited long after the store has spoken.
TEST(Payment, AnOffersGiftIsPromisedOnce) {
    constexpr int secondPackage = 2;
    Customer player;
    player.me().role().winTimes = 1;
    player.enterLobby().tap("btn_add").waitFor("額外贈送計策包x10");
    practice::payOrder(player.server().world, practice::placeOrder(player.me(), practice::yuan, secondPackage));
    player.settle().frame();
    EXPECT_FALSE(player.sees("額外贈送計策包x10"));
}

TEST(Payment, ADailyBonusIsThereAgainWithTheNewDay) {
    Customer player;
    player.enterLobby().tap("btn_add").waitFor("btn_fee");
    player.settle();
    EXPECT_TRUE(player.sees("item1/img_flag"));
    player.tap("item1/btn_fee").waitFor("btn_success").tap("btn_success").wait(5);
    player.settle();
    EXPECT_FALSE(player.sees("item1/img_flag"));
    player.server().world.ahead += 86'400;
    the<TimeUtils>().syncServerTime(player.now());
    player.wait(1.5f);
    EXPECT_TRUE(player.sees("item1/img_flag"));
}

TEST(Payment, AnOrderThatIsToldTwiceIsCreditedOnce) {
    Customer player;
    player.enterLobby();
    const auto order = practice::placeOrder(player.me(), practice::yuan, 1);
    practice::payOrder(player.server().world, order);
    const auto gold = player.gold();
    practice::payOrder(player.server().world, order);
    EXPECT_EQ(player.gold(), gold);
    player.settle();
    EXPECT_EQ(player.shownGold(), gold);
}

TEST(Payment, AMinorIsStoppedAtTheLimitOfAMonth) {
    Customer player;
    setLang("ja_jp");
    player.enterLobby().tap("btn_add").waitFor("Text_2").tap("Text_2").waitFor("btn_1").tap("btn_1");
    player.settle();
    player.tap("btn_close").waitFor("item5/btn_fee").tap("item5/btn_fee").waitFor("btn_success").tap("btn_success");
    player.settle();  // 328 of 400 yuan
    player.tap("item4/btn_fee").waitFor("今回のチャージは未成年規制の規定額を超過するため、購入できません。");
    EXPECT_FALSE(player.sees("btn_success"));
    player.tap("item3/btn_fee").waitFor("btn_success").tap("btn_success");
    player.settle();
    EXPECT_EQ(player.credited(), 2u);
}
