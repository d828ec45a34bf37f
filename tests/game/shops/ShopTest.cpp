#include <set>

#include "Customer.h"
#include "core/TimeUtils.h"
#include "game/shops/DlgBlackMarketSendGift.h"
#include "game/shops/wares.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/market.h"
#include "game/store/records/shops.h"
#include "practice/Belongings.h"

TEST(Shop, WhatIsBoughtIsPaidOnce) {
    Customer player;
    player.enterLobby().tap("btn_shop").waitFor("scv_shop");
    const auto pieces = the<Bag>().equips.size();
    const auto at = player.aim("btn_buy");
    player.press(at, 0).press(at, 1).release(0).release(1);
    if (player.sees("確定")) player.tap("btn_yes");
    player.settle();
    EXPECT_LE(the<Bag>().equips.size(), pieces + 1);
    player.compareAccounts();
}

TEST(Shop, NothingLiesOnTheShelfTwice) {
    Customer player;
    player.enterLobby();
    const auto shelf = from<EquipShopRecord>(player.ask({"EquipShop@getMyEquipShop"})).equip;
    std::set<std::pair<int, int>> kinds;
    for (const auto& ware : shelf) kinds.insert({ware.type, ware.id});
    EXPECT_EQ(shelf.size(), 12u);
    EXPECT_EQ(kinds.size(), shelf.size());
}

TEST(Shop, ARestockTakesTimeWhichGoldCanBuy) {
    Customer player;
    player.enterLobby().tap("btn_shop").waitFor("scv_shop");
    for (int i = 0; i < 3; ++i) {
        player.tap("btn_refresh").frame();
        if (player.sees("商店/btn_yes") || player.sees("btn_yes")) player.tap("btn_yes");
        player.settle();
    }
    const auto gold = player.gold();
    player.tap("btn_refresh").waitFor("btn_yes").tap("btn_yes");
    player.settle();
    EXPECT_EQ(gold - player.gold(), 72);  // for twelve hours
    EXPECT_EQ(player.read("Text_time"), "00:00:00");
    player.compareAccounts();
}

TEST(Shop, ALordAboveTheShopkeepersLastLevelCanRestock) {
    Customer player;
    player.me().role().level = 60;
    EXPECT_EQ(player.enterLobby().ask({"EquipShop@refreshShop"})["exp"], 100);
}

// The server names them by it when they are bought.
TEST(Shop, WaresKeepTheirPlacesWhereSomethingIsMissing) {
    const auto shelf = from<Shelf>("1,1001,0;;2;2,201,1;");
    ASSERT_GE(shelf.size(), 4);
    EXPECT_EQ(shelf[0].id, 1001);
    EXPECT_EQ(shelf[3].id, 201);
    EXPECT_TRUE(shelf[3].isbuy);
    for (const int gap : {1, 2}) EXPECT_EQ(toJson(shelf[size_t(gap)]), toJson(Ware())) << gap;
}

TEST(Shop, AContractComesThoughTheAnswerHasAnEmptyPlaceForAPiece) {
    constexpr int contract = 201;
    Customer player;
    player.enterLobby();
    Shelf shelf = {{.type = Ware::contract, .id = contract}};
    const Json bought = {{"equip", nullptr}, {"item", {{"itemid", contract}, {"amount", 1}}}};
    receivePurchase(bought, shelf, 1, shelf[0]);
    EXPECT_EQ(the<Bag>().getItemById(contract).amount, 1);
}

TEST(BlackMarket, GiftsLeadToTheInnerRoom) {
    Customer player;
    player.me().role().winTimes = 6;
    player.me().the<practice::Belongings>().items.update({{"itemid", 501}, {"amount", 30}});
    player.enterRoom();
    player.waitFor("btn_market").tap("btn_market").waitFor("scv_goods").wait(1);
    player.tap("scv_goods/img_item").waitFor("btn_buy");
    player.tap("btn_buy");
    player.settle();
    player.comparePurses();
    player.tap("btn_gift").waitFor("btn_send");
    while (!player.sees("pnl_inner")) {
        if (!player.sees("btn_send")) player.tap("btn_gift").waitFor("btn_send");
        player.tap("btn_send");
        player.settle();
    }
    player.wait(1);
    player.tap("btn_buy1");
    player.settle();
    player.tap("btn_buy2").waitFor("btn_yes").tap("btn_yes");
    player.settle();
    player.comparePurses();
    player.tap("btn_leaveRoom").waitFor("btn_yes").tap("btn_yes").waitFor("scv_goods");
    EXPECT_FALSE(player.sees("pnl_inner"));
}

TEST(BlackMarket, ItsDotTellsOnlyOfGoodsThatThePlayerHasntSeen) {
    constexpr int untilTheNext = 1800;
    Customer player;
    player.me().role().winTimes = 6;
    player.enterRoom().settle();
    player.tap("btn_market").waitFor("scv_goods").tap("btn_close");
    player.enterRoom().settle().frame();
    EXPECT_FALSE(player.isLit("btn_market")) << "he has seen them in the last match";
    player.tap("btn_market").waitFor("scv_goods").tap("btn_close");
    player.server().world.ahead += untilTheNext;
    the<TimeUtils>().syncServerTime(player.now());
    player.wait(2);
    EXPECT_TRUE(player.isLit("btn_market"));
}

TEST(BlackMarket, NothingLiesThereTwice) {
    Customer player;
    player.enterRoom();
    player.ask({"Shop@getShop"});
    for (int i = 0; i < 9; ++i) {
        std::set<int> kinds;
        const auto stock = from<MarketStock>(player.ask({"Shop@refresh"}));
        for (const auto& one : stock.goods) kinds.insert(one.cfgid);
        EXPECT_EQ(kinds.size(), stock.goods.size());
    }
}

TEST(BlackMarket, AGiftCountsThoughThePlayerDoesntWaitForHerThanks) {
    Customer player;
    player.me().role().winTimes = 6;
    player.me().the<practice::Belongings>().items.update({{"itemid", 501}, {"amount", 3}});
    player.enterRoom();
    player.waitFor("btn_market").tap("btn_market").waitFor("scv_goods").tap("btn_gift").waitFor("btn_send");
    player.tap("btn_send");
    the<DlgBlackMarketSendGift>().onClose();
    player.settle();
    EXPECT_NE(player.read("lbl_luck"), "0/500");
    player.comparePurses();
}

TEST(BlackMarket, NothingIsSoldWhileNewGoodsAreAboutToCome) {
    Customer player;
    player.me().role().winTimes = 6;
    player.enterRoom();
    player.tap("btn_market").waitFor("scv_goods").tap("scv_goods/img_item").waitFor("Text_desc");
    const auto gold = player.gold(), silver = player.me().role().ug;
    player.server().world.ahead += 1793;  // of half an hour
    the<TimeUtils>().syncServerTime(player.now());
    player.tap("btn_buy").waitFor("黑市即將刷新，請您稍後再試");
    EXPECT_EQ(player.gold(), gold);
    EXPECT_EQ(player.me().role().ug, silver);
}

TEST(Shop, ARefusedPurchaseCostsNothingAndCanBeTriedAgain) {
    Customer player;
    player.enterLobby().tap("btn_shop").waitFor("scv_shop");
    for (const bool refused : {true, false}) {
        const auto purse = [] { return the<RoleState>().uinfo.money + the<RoleState>().uinfo.ug; };
        const auto before = purse();
        if (refused) player.server().refuseOnce("EquipShop@buy");
        player.tap("btn_buy").frame();
        if (player.sees("btn_yes")) player.tap("btn_yes");  // what costs gold
        player.settle();
        EXPECT_EQ(purse() < before, !refused);
        player.compareAccounts();
        player.wait(2);
    }
}
