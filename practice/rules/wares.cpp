#include "wares.h"

#include <algorithm>

#include "game/store/records/itemClass.h"
#include "practice/Army.h"
#include "practice/Deeds.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
Ware drawEquipment(Dice& dice, const std::vector<std::pair<int, int>>& chances) {
    int roll = dice.roll(100), quality = chances.front().first;
    for (const auto& [one, percent] : chances) {
        if (roll >= 0 && roll < percent) quality = one;
        roll -= percent;
    }
    std::vector<int> pieces;
    for (const auto& [id, piece] : tables().cfg_equip)
        if (piece.quality == quality) pieces.push_back(id);
    return {.id = dice.any(pieces)};
}

void put(Shelf& shelf, const Ware& ware) {
    const auto isSame = [&](const Ware& other) { return other.type == ware.type && other.id == ware.id; };
    if (std::ranges::none_of(shelf, isSame)) shelf.push_back(ware);
}

Json sell(Player& buyer, Shelf& shelf, int position) {
    if (position < 1 || position > int(shelf.size())) refuse("沒有這件商品");
    auto& ware = shelf[size_t(position) - 1];
    if (ware.isbuy) refuse("該商品已購買");
    const bool isEquipment = ware.type == Ware::equipment;
    if (isEquipment) {
        pay(buyer, Item::ug, tables().cfg_equip.find(ware.id)->buy);
    } else {
        const auto& price = *tables().cfg_equip_shop.find(ware.id);
        pay(buyer, price.costItem, price.cost);
    }
    ware.isbuy = 1;
    did(buyer, Deed::buys);
    const auto granted = grant(buyer, {{ware.id, 1}}).front();
    if (isEquipment) return {{"equip", *buyer.the<Army>().equips.find(granted.id)}};
    return {{"item", granted}};
}
}  // namespace practice
