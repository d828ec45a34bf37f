#include "game/store/formulas/wheel.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Dice.h"
#include "practice/call.h"
#include "practice/rules/activities.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {

const Counts turnsOfTheDay(ActivityId::wheel, [](Player&, Activity& own, bool newDay) {
    if (newDay) own.turntable = {};
});

// Cells with a badge are rare.
int throwWheel(Dice& dice) {
    const auto& cells = tables().cfg_activity_turntable_turn;
    const auto weight = [](const auto& cell) { return cell.tag ? 1 : 8; };
    int all = 0;
    for (const auto& [id, cell] : cells) all += weight(cell);
    int left = dice.roll(all);
    for (const auto& [id, cell] : cells)
        if ((left -= weight(cell)) < 0) return id;
    return 1;
}
}  // namespace

CALL(Award, turntable, Player& me, int paid, int turns) {
    auto& own = activityOf(me, ActivityId::wheel).turntable;
    if ((turns != 1 && turns != wheel::several) || !wheel::allows(own.finishTime, turns)) refuse("今日次數已用完");
    if (!paid && own.finishTime) refuse("今日免費次數已用完");
    if (paid) pay(me, Item::money, wheel::price * turns);
    own.finishTime += turns;
    grant(me, {{wheel::gift, turns}});
    std::vector<int> stops;
    while (int(stops.size()) < turns) stops.push_back(throwWheel(me.the<Dice>()));
    for (const int stop : stops) {
        constexpr int treasure = 2;
        const auto& cell = *tables().cfg_activity_turntable_turn.find(stop);
        const auto won = grant(me, {cell.awards});
        if (cell.tag == treasure)
            me.world.push("Award@turnTreasure", {{"uname", me.role().uname}, {"uid", me.uid}, {"item", won}});
    }
    return stops;
}

CALL(Award, fetchTurntable, Player& me, int turns) {
    auto& own = activityOf(me, ActivityId::wheel);
    return payOut(me, own, findTier(tiersOf(own, takerOf(me)), turns));
}
}  // namespace practice
