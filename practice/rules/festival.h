#pragma once
#include "game/store/records/events.h"
#include "practice/Player.h"

namespace practice {
// What a festival's props are won for.
enum class Prop { reserve = 1, power, union_ };

void collect(Player& lord, Prop kind, int count = 1);  // nothing while there is no festival
void collectForKills(Player& lord, int64_t soldiers);
}  // namespace practice
