#include "purse.h"

#include "game/store/ConfigTactics.h"
#include "game/store/records/itemClass.h"
#include "practice/Belongings.h"
#include "practice/call.h"
#include "practice/tables.h"

namespace practice {
void tellPurse(Player& lord) {
    if (!lord.line) return;
    const auto& purse = lord.the<RoomPurse>();
    lord.push("Role@output", {{"coin", purse.coin}, {"food", purse.food}});
}

void payCoin(Player& lord, int64_t coin) {
    auto& purse = lord.the<RoomPurse>();
    if (purse.coin < coin) refuse("銅錢不足");
    purse.coin -= coin;
    tellPurse(lord);
}

void payFood(Player& lord, int64_t food) {
    auto& purse = lord.the<RoomPurse>();
    if (purse.food < food) refuse("糧草不足");
    purse.food -= food;
    tellPurse(lord);
}

namespace {
void pay(Player& lord, int card, int64_t price, int payment, int cards) {
    if (cards < 1) refuse("數量不正確");
    Payment(payment) == Payment::gold ? pay(lord, Item::money, price * cards) : pay(lord, card, cards);
}
}  // namespace

void payTactic(Player& lord, int tactic, int payment, int cards) {
    const int card = tables().cfg_tactics.find(tactic)->item;
    pay(lord, card, tables().cfg_item.find(card)->value, payment, cards);
}

void payHealing(Player& lord, int payment, int cards) {
    constexpr int goldForAnHour = 6, hour = 3600;
    const auto& tactic = *tables().cfg_tactics.find(ConfigTactics::MSHC);
    pay(lord, tactic.item, (tactic.time * goldForAnHour + hour - 1) / hour, payment, cards);
}
}  // namespace practice
