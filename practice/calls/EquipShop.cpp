#include <algorithm>
#include <iterator>

#include "game/store/formulas/prices.h"
#include "game/store/formulas/tactics.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/World.h"
#include "practice/asText.h"
#include "practice/call.h"
#include "practice/rules/wares.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int64_t hour = 3600;

struct XiaoyusShop {
    Shelf shelf;
    int64_t cd = 0;  // when its cooldown ends
    int exp = 0;     // how well she knows the player
    Dice dice;
    RECORD(shelf, cd, exp, dice)
};

// The shopkeeper grows as fond of the player as his own level is high.
int mostIntimacy(Player& me) {
    const int last = std::prev(tables().cfg_equip_shop_level.end())->first;
    return std::clamp(me.role().level, 1, last);
}

const CfgEquipShopLevel& intimacy(Player& me) {
    const int exp = me.the<XiaoyusShop>().exp, most = mostIntimacy(me);
    int level = 1;
    while (level < most && exp >= tables().cfg_equip_shop_level.find(level)->maxexp) ++level;
    return *tables().cfg_equip_shop_level.find(level);
}

void restock(Player& me) {
    constexpr int places = 12, contracts = 25;  // percent
    auto& [shelf, cd, exp, dice] = me.the<XiaoyusShop>();
    if (shelf.empty()) dice.seed(me.uid, me.world.now());
    const int level = intimacy(me).lv;
    shelf.clear();
    while (shelf.size() < places)
        put(shelf, dice.roll(100) < contracts
                       ? Ware{Ware::contract, dice.any(tables().cfg_equip_shop).first}
                       : drawEquipment(dice, {{2, 45 - level / 2}, {3, 35}, {4, 8 + level / 2}, {5, 1 + level / 5}}));
}

Json record(Player& me) {
    const auto& shop = me.the<XiaoyusShop>();
    return {{"equip", asText(shop.shelf)}, {"cd", shop.cd}, {"level", intimacy(me).lv}, {"exp", shop.exp}};
}
}  // namespace

CALL(EquipShop, getMyEquipShop, Player& me) {
    if (me.the<XiaoyusShop>().shelf.empty()) restock(me);
    return record(me);
}

CALL(EquipShop, refreshShop, Player& me) {
    constexpr int64_t cooldown = 4 * hour;
    constexpr int gained = 100;
    auto& shop = me.the<XiaoyusShop>();
    if (shop.cd - me.world.now() > tactics::mostWaiting) refuse("補貨冷卻中");
    shop.cd = std::max(shop.cd, me.world.now()) + cooldown;
    restock(me);
    shop.exp = std::min(shop.exp + gained, tables().cfg_equip_shop_level.find(mostIntimacy(me))->maxexp);
    return record(me);
}

CALL(EquipShop, clear, Player& me) {
    auto& cd = me.the<XiaoyusShop>().cd;
    const auto price = tactics::goldFor(std::max<int64_t>(cd - me.world.now(), 0));
    pay(me, Item::money, price);
    cd = 0;
    return price;
}

CALL(EquipShop, buy, Player& me, int position) { return sell(me, me.the<XiaoyusShop>().shelf, position); }

CALL(EquipShop, buyUg, Player& me) {
    pay(me, Item::money, prices::silverPack);
    grant(me, {{Item::ug, prices::silverInPack}});
    return {};
}
}  // namespace practice
