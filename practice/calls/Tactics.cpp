#include "game/store/formulas/tactics.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/Deeds.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
// All cards are made in one workshop. It takes new work as long as no more than ten hours of it wait.
struct Workshop {
    int64_t cd = 0;  // when it is free again
    RECORD(cd)
};
}  // namespace

CALL(Tactics, getTactics, Player& me) { return me.the<Workshop>(); }

CALL(Tactics, product, Player& me, int id) {
    const auto* tactic = tables().cfg_tactics.find(id);
    if (!tactic || (id == ConfigTactics::MSHC && me.role().office < offices::surgeons)) refuse("計策不存在");
    auto& free = me.the<Workshop>().cd;
    const auto now = me.world.now();
    if (free - now > tactics::mostWaiting) refuse("計策正在冷卻");
    free = std::max(free, now) + tactic->time;
    ++me.the<Belongings>().items.update({{"itemid", tactic->item}}).amount;
    did(me, Deed::studies);
    return me.the<Workshop>();
}

CALL(Tactics, clear, Player& me) {
    auto& free = me.the<Workshop>().cd;
    const auto left = free - me.world.now();
    if (left <= 0) refuse("當前沒有冷卻時間");
    const auto price = tactics::goldFor(left);
    pay(me, Item::money, price);
    free = 0;
    return price;
}
}  // namespace practice
