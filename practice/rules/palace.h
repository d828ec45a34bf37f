#pragma once
#include "countries.h"
#include "game/store/formulas/gameDay.h"
#include "practice/World.h"

namespace practice {
// The emperor may summon and depose anew every day.
inline Palace& today(World& world, Palace& palace) {
    const auto now = gameDay(world.now());
    if (std::exchange(palace.day, now) != now) palace.harem.playnum = palace.harem.dismiss = 0;
    return palace;
}

// The latest comes first.
inline void record(World& world, Palace& palace, const std::string& consort, int event) {
    constexpr size_t most = 30;
    palace.events.insert(palace.events.begin(), {world.now(), consort, event});
    if (palace.events.size() > most) palace.events.pop_back();
}
}  // namespace practice
