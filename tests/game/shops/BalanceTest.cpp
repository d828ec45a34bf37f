#include "Customer.h"
#include "core/TimeUtils.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/answers.h"
#include "game/store/records/itemClass.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "practice/RoomPurse.h"
#include "practice/rules/purse.h"
#include "practice/trade.h"

namespace {
struct Purchase {
    const char* call;
    std::vector<const char*> taps;
};
const Purchase inTheLobby[] = {
    {"EquipShop@buy", {"btn_shop", "btn_buy"}},
    {"EquipShop@buyUg", {"btn_shop", "btn_buyUg"}},
    {"EquipShop@refreshShop", {"btn_shop", "btn_refresh"}},
    {"Award@buyActivityShop", {"btn_mshop", "btn_buy"}},
    {"Award@refreshActivityShop", {"btn_mshop", "btn_refresh"}},
};
const Purchase inARoom[] = {
    {"Shop@exchange", {"btn_market", "scv_goods/img_item", "btn_buy"}},
    {"Shop@refresh", {"btn_market", "btn_refresh"}},
    {"Shop@giveGiftToBoss", {"btn_market", "btn_gift", "btn_send"}},
    {"EquipShop@buyUg", {"btn_market", "btn_buyUg"}},
};

struct Way {
    const char* name;
    bool refused = false, answerFirst = false;
};
const Way ways[] = {{"refused", true}, {"balance first"}, {"answer first", false, true}};

struct Spender : Customer {
    Spender() {
        me().role().winTimes = 6;
        me().the<practice::Belongings>().items.update({{"itemid", 501}, {"amount", 9}});
    }
    void waitForTheTent() {
        constexpr int64_t tentEvery = 8 * 3600;
        server().world.ahead += tentEvery - now() % tentEvery + 60;
        the<TimeUtils>().syncServerTime(now());
    }
    void goThrough(const auto& purchases) {
        server().world.the<practice::Delivery>().balances = true;
        for (const auto& way : ways)
            for (const auto& [call, taps] : purchases) {
                SCOPED_TRACE(std::string(call) + ", " + way.name);
                server().answerFirst(way.answerFirst);
                const int calls = server().calls(call);
                const auto before = belongings();
                if (way.refused) server().refuseOnce(call);
                for (const auto* button : taps) waitFor(button).tap(button).wait(.2f);
                if (sees("btn_yes")) tap("btn_yes");
                settle();
                EXPECT_EQ(server().calls(call), calls + 1);
                if (way.refused) {
                    EXPECT_EQ(belongings(), before);
                }
                comparePurses();
                the<SceneMain>().closeAllDialog();
                wait(4);
            }
    }
    Json belongings() {
        const auto& user = the<RoleState>();
        return {user.uinfo.money, user.uinfo.ug, toJson(the<Bag>().items), toJson(the<Bag>().equips)};
    }
};
}  // namespace

TEST(Purchase, IsCountedOnceWhenTheServerTellsTheBalanceToo) {
    Spender player;
    player.waitForTheTent();
    player.enterLobby();
    player.goThrough(inTheLobby);
}

TEST(Purchase, IsCountedOnceInARoomToo) {
    Spender player;
    player.enterRoom();
    player.goThrough(inARoom);
}

TEST(Purchase, NoLateAnswerBringsAnOldBalanceBack) {
    Customer player;
    player.enterRoom();
    auto& late = player.server().world.the<practice::Delivery>().answersLate;
    late = 1;
    for (const auto* call : {"Role@getInfo", "Role@getItems", "Role@getOutput"}) askAnew(call);
    player.wait(.5f);
    late = 0;
    practice::bring(player.me(), {{Item::ug, 100}, {Item::soul, 100}});
    practice::payCoin(player.me(), 100);
    player.wait(1);
    player.settle();
    player.comparePurses();
    EXPECT_EQ(the<RoleState>().uinfo.coin, player.me().the<practice::RoomPurse>().coin);
}

TEST(Purchase, IsntUndoneByABalanceFromBefore) {
    Customer player;
    player.enterLobby().tap("btn_shop").waitFor("btn_buyUg");
    auto& late = player.server().world.the<practice::Delivery>().answersLate;
    late = 2;
    for (const auto* call : {"Role@getInfo", "Role@getItems"}) askAnew(call);
    player.wait(.2f);
    late = 0;
    player.tap("btn_buyUg").waitFor("btn_yes").tap("btn_yes").wait(2);
    player.settle();
    player.comparePurses();
}

TEST(Purchase, IsThereAtTheNextLoginIfTheLineBrokeBeforeItsAnswer) {
    Customer player;
    player.enterLobby().tap("btn_shop").waitFor("scv_shop");
    const auto silver = player.me().role().ug;
    player.server().world.the<practice::Delivery>().answersLate = 5;
    player.tap("btn_buyUg").waitFor("btn_yes").tap("btn_yes").wait(1);
    player.server().drop();
    player.server().world.the<practice::Delivery>().answersLate = 0;
    player.wait(1);
    player.logIn().reachLobby();
    EXPECT_EQ(player.me().role().ug, silver + 50'000);
    player.compareAccounts();
    player.tap("btn_shop").waitFor("btn_buyUg").tap("btn_buyUg").waitFor("btn_yes").tap("btn_yes");
    player.settle();
    EXPECT_EQ(player.me().role().ug, silver + 100'000);
    player.compareAccounts();
}

// What lifts the veil in between is any other news.
TEST(Purchase, IsMadeOnceHoweverOftenItsScreenIsOpenedBeforeTheAnswer) {
    Customer player;
    player.enterLobby();
    const int calls = player.server().calls("EquipShop@buyUg");
    auto& late = player.server().world.the<practice::Delivery>().answersLate;
    for (int opening = 0; opening < 2; ++opening) {
        late = 0;
        player.tap("btn_shop").waitFor("btn_buyUg");
        late = 60;
        player.tap("btn_buyUg").waitFor("btn_yes").tap("btn_yes").wait(.5f);
        player.me().push("Role@newService", {{"newLog", 0}});
        player.wait(.5f);
        the<SceneMain>().closeAllDialogNotClear();
    }
    EXPECT_EQ(player.server().calls("EquipShop@buyUg"), calls + 1);
}

// The server has done what it was asked for.
TEST(Purchase, IsSeenAfterWaitingOnForItsAnswer) {
    Customer player;
    player.enterLobby().tap("btn_shop").waitFor("btn_buyUg");
    auto& late = player.server().world.the<practice::Delivery>().answersLate;
    late = 60;
    player.tap("btn_buyUg").waitFor("btn_yes").tap("btn_yes").waitFor("網路連接逾時，請重新登入", 11);
    late = 0;
    player.tap("btn_no");
    player.settle();
    player.compareAccounts();
    player.wait(55);  // now it comes
    player.settle();
    player.compareAccounts();
}

TEST(Purchase, CanBeMadeAgainAfterALostAnswer) {
    Customer player;
    player.enterLobby().tap("btn_shop").waitFor("btn_buyUg");
    const auto silver = player.me().role().ug;
    player.server().loseOnce("EquipShop@buyUg");
    player.tap("btn_buyUg").waitFor("btn_yes").tap("btn_yes");
    player.waitFor("網路連接逾時，請重新登入", 11).tap("btn_no").frame();
    player.tap("btn_buyUg").waitFor("btn_yes").tap("btn_yes").wait(11);
    player.settle();
    EXPECT_FALSE(player.sees("網路連接逾時，請重新登入"));
    EXPECT_GT(player.me().role().ug, silver);
}

// Nobody knows whether other goods lie there by now.
TEST(Purchase, GoesOnAfterALostRestockingWithWhatTheServerHas) {
    for (const auto& [door, call] :
         {std::pair("btn_shop", "EquipShop@refreshShop"), {"btn_mshop", "Award@refreshActivityShop"}}) {
        SCOPED_TRACE(call);
        Spender player;
        player.waitForTheTent();
        player.enterLobby().tap(door).waitFor("btn_refresh");
        player.server().loseOnce(call);
        player.tap("btn_refresh").frame();
        if (player.sees("btn_yes")) player.tap("btn_yes");
        player.waitFor("網路連接逾時，請重新登入", 11).tap("btn_no").wait(1);
        player.tap("btn_buy");
        player.settle();
        player.compareAccounts();
        const std::string purchase = door == std::string("btn_shop") ? "EquipShop@buy" : "Award@buyActivityShop";
        EXPECT_EQ(player.server().calls(purchase), 1);
    }
}

// It may also refuse to tell what lies there, which hasn't changed.
TEST(Purchase, GoesOnAfterABusyServerHasRefusedToRestock) {
    const struct {
        const char *door, *restock, *look;
        Purchase purchase;
    } shops[] = {
        {"btn_shop", "EquipShop@refreshShop", "EquipShop@getMyEquipShop", {"EquipShop@buy", {"btn_buy"}}},
        {"btn_mshop", "Award@refreshActivityShop", "Award@getActivityShop", {"Award@buyActivityShop", {"btn_buy"}}},
        {"btn_market", "Shop@refresh", "Shop@getShop", {"Shop@exchange", {"scv_goods/img_item", "btn_buy"}}}};
    Spender player;
    player.waitForTheTent();
    player.enterRoom();
    const auto agree = [&player] {
        player.frame();
        if (player.sees("btn_yes")) player.tap("btn_yes");
        player.settle().wait(2);
    };
    for (const auto& [door, restock, look, purchase] : shops) {
        SCOPED_TRACE(restock);
        player.waitFor(door).tap(door).waitFor("btn_refresh");
        for (const auto* call : {restock, look}) player.server().refuseOnce(call);
        player.tap("btn_refresh");
        agree();
        for (const auto* button : purchase.taps) player.waitFor(button).tap(button);
        agree();
        EXPECT_EQ(player.server().calls(purchase.call), 1);
        the<SceneMain>().closeAllDialog();
    }
}
