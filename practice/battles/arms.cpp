#include "arms.h"

#include <algorithm>

#include "practice/tables.h"

namespace practice {
namespace {
constexpr Arm arms[] = {
    {},                                                 // pikemen
    {},                                                 // archers
    {},                                                 // light cavalry
    {.attack = 1.1, .defence = 0.8},                    // catapults
    {.attack = 1.1, .defence = 0.85, .cunning = true},  // advisers
    {.attack = 1.2, .defence = 1.2},                    // elephants
    {.attack = 0.95, .defence = 1.15},                  // shields
    {.attack = 0.9, .defence = 0.9},                    // peasants with pikes, bows, horses
    {.attack = 0.9, .defence = 0.9},
    {.attack = 0.9, .defence = 0.9},
    {.attack = 0.9, .defence = 1.05},                    // and their strong men
    {.attack = 1.05, .defence = 0.9, .critical = 0.15},  // assassins
    {.attack = 1.05, .defence = 0.9, .cunning = true},   // singers
    {.attack = 1.05, .dodge = 0.08},                     // mounted archers
    {.defence = 0.95, .dodge = 0.1},                     // assassins from the hills
    {.attack = 1.15, .defence = 1.15},                   // heavy cavalry
    {.attack = 1.1},                                     // crossbows
    {.defence = 0.95, .cunning = true},                  // healers
};

bool beats(ArmKind kind, ArmKind other) {
    using enum ArmKind;  // pikes stop horses, horses ride down archers, archers shoot those on foot
    return (kind == infantry && other == cavalry) || (kind == cavalry && other == archers) ||
           (kind == archers && other == infantry);
}
}  // namespace

ArmKind kindOf(int armytype) {
    const auto* row = tables().cfg_armytype.find(armytype);
    return row ? ArmKind(row->type % 10) : ArmKind::infantry;
}

const Arm& armOf(int armytype) { return arms[std::clamp(armytype, 1, int(std::size(arms))) - 1]; }

Odds oddsOf(int armytype, int other) {
    const auto kind = kindOf(armytype), against = kindOf(other);
    bool stronger = beats(kind, against), weaker = beats(against, kind);
    double factor = stronger ? 1.25 : weaker ? 0.8 : 1;
    if (kind == ArmKind::archers && other == ArmType::shields) factor *= 0.75, weaker = true;
    if (armytype == ArmType::crossbows && (other == ArmType::heavyCavalry || other == ArmType::elephants))
        factor *= 1.3, stronger = true;
    return {factor, stronger + 2 * weaker};
}
}  // namespace practice
