#include "Replay.h"

#include "actions.h"
#include "core/modules.h"
#include "game/store/config/ConfigData.h"

void Replay::battleClock(int elapsed) {
    if (turn || begin()) doFight(elapsed);
}

// False between two rounds, which takes a tick, and at the end.
bool Replay::begin() {
    over = at.round >= field.log.roundInfo.size();
    if (over) return false;
    field.showRound(at.round + 1);
    const auto* order = next();
    if (!order) return false;
    turn.emplace(field, *order);
    if (turn->army) turn->army->setActing(true);
    phases = &doBattleType(*turn);
    group = 0;
    left = 0;
    if (order->nextDef) field.changeDefender(*order->nextDef, 1);
    return true;
}

const BattleOrder* Replay::next() {
    const auto& orders = field.log.roundInfo[at.round];
    if (at.order < orders.size()) return &orders[at.order];
    at = {at.round + 1, 0};
    return nullptr;
}

void Replay::doFight(int elapsed) {
    turn->advance(elapsed);
    left -= elapsed;
    if (left + tickTime > 0) return;
    if (group == phases->size()) {
        if (turn->army) turn->army->setActing(false);
        turn.reset();
        ++at.order;
        return;
    }
    left = 0;
    for (const auto action : (*phases)[group++]) left = std::max(left, milliseconds(action(*turn)));
}

void Replay::quickPlayBattle(int64_t shown, double now) {
    constexpr int minute = 60'000;
    while (turn) doFight(minute);
    constexpr int most = 1000;  // orders
    constexpr double pause = tickTime / 1000.;
    const auto& rounds = field.log.roundInfo;
    double time = double(shown);
    for (int applied = 0; applied < most && time < now && at.round < rounds.size();) {
        const auto* order = next();
        if (!order) continue;
        time += getTimeFly(*order, field.units, field.log.updateType > 0, the<ConfigData>().data) + pause;
        if (order->nextDef) field.changeDefender(*order->nextDef);
        Turn unseen(field, *order);
        quickCalculate(unseen);
        ++at.order;
        ++applied;
    }
    field.showRound(std::min(at.round + 1, rounds.size()));
}
