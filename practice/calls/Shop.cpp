#include <algorithm>

#include "game/store/formulas/gameDay.h"
#include "game/store/formulas/prices.h"
#include "game/store/market.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Deeds.h"
#include "practice/asText.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/wares.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int64_t restockEvery = 1800;
constexpr int places = 8;

struct Market {
    std::vector<MarketGoods> goods, inner;  // the newest first
    int newIndex = 0;                       // how many came last
    int64_t updateTs = 0;                   // when the next one comes
    int love = 0;
    int itemid = 0;      // her favourite gift
    int64_t sendTs = 0;  // when she got it, 0 before; she has another one every day
    Dice dice;
    RECORD(goods, inner, newIndex, updateTs, love, itemid, sendTs, dice)
};

// Nothing that lies there already, and not the tools for battles: no general can carry one yet.
MarketGoods draw(Market& market) {
    constexpr int anyTool = 400;
    for (;;) {
        const auto& row = market.dice.any(tables().cfg_shop).second;
        if (row.item1 != anyTool && !std::ranges::count(market.goods, row.id, &MarketGoods::cfgid))
            return {row.id, row.item1, row.num1};
    }
}

// One treasure that is free, and one that isn't.
std::vector<MarketGoods> drawInner(Dice& dice) {
    constexpr int free = 2, all = 7;
    std::vector<MarketGoods> drawn;
    for (const int row : {1 + dice.roll(free), free + 1 + dice.roll(all - free)}) {
        const auto& treasure = *tables().cfg_shop_inner.find(row);
        drawn.push_back({row, treasure.item1, treasure.num1});
    }
    return drawn;
}

// The new one pushes the others on, up to the first empty place; without one the last falls out.
void restock(Market& market) {
    auto gap = std::ranges::find_if(market.goods, [](const auto& goods) { return goods.sold; });
    if (gap == market.goods.end()) --gap;
    market.goods.erase(gap);
    market.goods.insert(market.goods.begin(), draw(market));
}

void renew(Market& market, int64_t now) {
    market.goods.clear();
    while (market.goods.size() < places) market.goods.push_back(draw(market));
    market.newIndex = places;
    market.updateTs = now + restockEvery;
}

void chooseFavourite(Market& market) {
    market.itemid = firstGift + market.dice.roll(lastGift - firstGift + 1);
    market.sendTs = 0;
}

Market& marketOf(Player& me) {
    if (!me.role().rid) refuse("休息狀態無法查看黑市");
    return me.the<Market>();
}

Json stock(const Market& market) {
    return {{"goods", asText(market.goods)}, {"newIndex", market.newIndex}, {"updateTs", market.updateTs}};
}

template <class Goods>
auto& goodsAt(Goods& goods, int position) {
    if (position < 1 || position > int(goods.size())) refuse("沒有這件商品");
    auto& chosen = goods[size_t(position) - 1];
    if (chosen.sold) refuse("該商品已購買");
    return chosen;
}
}  // namespace

CALL(Shop, getShop, Player& me) {
    auto& market = marketOf(me);
    if (market.goods.empty()) {
        market.dice.seed(me.uid, me.world.now());
        renew(market, me.world.now());
        market.inner = drawInner(market.dice);
        chooseFavourite(market);
    }
    return {{"sp", stock(market)},
            {"shopinner",
             {{"love", market.love},
              {"sendTs", market.sendTs},
              {"itemid", market.itemid},
              {"goods", asText(market.inner)}}}};
}

CALL(Shop, refresh, Player& me) {
    auto& market = marketOf(me);
    pay(me, Item::money, prices::marketRestock);
    renew(market, me.world.now());
    return stock(market);
}

CALL(Shop, exchange, Player& me, int position) {
    auto& goods = goodsAt(marketOf(me).goods, position);
    const auto& price = *tables().cfg_shop.find(goods.cfgid);
    pay(me, price.item2, price.num2);
    goods.sold = 1;
    did(me, Deed::buys);
    grant(me, {{goods.itemid, price.num1}});
    return {};
}

CALL(Shop, giveGiftToBoss, Player& me, int itemid) {
    constexpr int liked = 20, loved = 40;
    auto& market = marketOf(me);
    if (itemid < firstGift || itemid > lastGift) refuse("老闆娘不收這個");
    pay(me, itemid, 1);
    const bool favourite = itemid == market.itemid && !market.sendTs;
    if (favourite) market.sendTs = me.world.now();
    market.love += favourite ? loved : liked;
    return {{"love", market.love}, {"index", int(favourite)}, {"itemid", market.itemid}};
}

CALL(Shop, buyShopInnerGoods, Player& me, int position) {
    auto& market = marketOf(me);
    if (market.love < InnerRoomRecord::needed) refuse("好感度不足");
    auto& treasure = goodsAt(market.inner, position);
    pay(me, Item::money, tables().cfg_shop_inner.find(treasure.cfgid)->num2);
    treasure.sold = 1;
    did(me, Deed::buys);
    grant(me, {{treasure.itemid, treasure.num}});
    return {};
}

CALL(Shop, leaveShopinner, Player& me) {
    auto& market = marketOf(me);
    if (market.love < InnerRoomRecord::needed) refuse("您不在內屋");
    market.love -= InnerRoomRecord::needed;
    market.inner = drawInner(market.dice);
    return stock(market);
}

EACH_SECOND(Shop, goodsArrive) {
    for (auto* player : everyPlayer(world)) {
        auto& market = player->the<Market>();
        if (market.goods.empty()) continue;
        if (market.sendTs && market.sendTs < gameDay(world.now())) chooseFavourite(market);
        if (market.updateTs > world.now()) continue;
        market.newIndex = 0;
        for (; market.updateTs <= world.now(); market.updateTs += restockEvery) {
            restock(market);
            market.newIndex = std::min(market.newIndex + 1, places);
        }
    }
}
}  // namespace practice
