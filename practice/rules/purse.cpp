#include "purse.h"

#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/tactics.h"
#include "game/store/records/itemClass.h"
#include "practice/RoomPurse.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
void tellPurse(Player& lord) {
    if (!lord.line) return;
    const auto& purse = lord.the<RoomPurse>();
    lord.push("Role@output", {{"coin", purse.coin}, {"food", purse.food}});
}

void payCoin(Player& lord, int64_t coin) {
    pay(lord, Item::coin, coin);
    tellPurse(lord);
}

void payFood(Player& lord, int64_t food) {
    pay(lord, Item::food, food);
    tellPurse(lord);
}

namespace {
void pay(Player& lord, int card, int64_t price, int payment, int cards) {
    if (cards < 1) refuse("數量不正確");
    if (tactics::Payment(payment) == tactics::Payment::gold)
        pay(lord, Item::money, price * cards);
    else
        pay(lord, card, cards);
}
}  // namespace

void payTactic(Player& lord, int tactic, int payment, int cards) {
    const int card = tables().cfg_tactics.find(tactic)->item;
    pay(lord, card, tables().cfg_item.find(card)->value, payment, cards);
}

void payHealing(Player& lord, int payment, int cards) {
    const auto& tactic = *tables().cfg_tactics.find(ConfigTactics::MSHC);
    pay(lord, tactic.item, tactics::goldFor(tactic.time), payment, cards);
}
}  // namespace practice
