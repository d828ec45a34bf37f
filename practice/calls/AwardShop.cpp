#include "game/store/formulas/prices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/World.h"
#include "practice/asText.h"
#include "practice/call.h"
#include "practice/rules/eventOffices.h"
#include "practice/rules/wares.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int64_t hour = 3600, every = 8 * hour, lasting = 3 * hour;

// A stranger pitches his tent three times a day.
struct MysteryShop {
    int64_t since = 0;
    Shelf shelf;
    Dice dice;
    RECORD(since, shelf, dice)
};

int64_t latestVisit(World& world) { return world.now() / every * every; }
bool isThere(World& world) { return world.now() < latestVisit(world) + lasting; }

void redraw(MysteryShop& shop) {
    constexpr int places = 9;
    shop.shelf.clear();
    while (shop.shelf.size() < places) put(shop.shelf, drawEquipment(shop.dice, {{3, 50}, {4, 45}, {5, 5}}));
}

MysteryShop& openShop(Player& me) {
    auto& shop = me.the<MysteryShop>();
    if (!isThere(me.world) || shop.since != latestVisit(me.world)) refuse("神秘商店已離開");
    return shop;
}
}  // namespace

CALL(Award, getActivityShop, Player& me) {
    auto& shop = me.the<MysteryShop>();
    const auto visit = latestVisit(me.world);
    if (shop.since != visit) {
        shop.since = visit;
        shop.dice.seed(me.uid, visit);
        redraw(shop);
    }
    return {{"info", {{"equip", asText(shop.shelf)}}},
            {"open", me.role().office < eventOffices::mysteryShop ? 0 : 1},
            {"sts", visit},
            {"ets", visit + lasting}};
}

CALL(Award, buyActivityShop, Player& me, int position) { return sell(me, openShop(me).shelf, position); }

CALL(Award, refreshActivityShop, Player& me) {
    auto& shop = openShop(me);
    pay(me, Item::money, prices::mysteryRestock);
    redraw(shop);
    return {{"shop", {{"equip", asText(shop.shelf)}}}, {"award", grant(me, {{Item::orangeShard, 1}})}};
}
}  // namespace practice
