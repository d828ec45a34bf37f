#pragma once
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
// In China; by night hardly anybody attacks.
inline void beginInTheMorning(World& world) {
    constexpr int day = 86'400, morning = 3600;
    world.ahead = double(morning - world.now() % day);
}

// With all that happens by itself.
inline void passTime(World& world, int seconds = 1) {
    for (; seconds; --seconds) {
        ++world.ahead;
        for (const auto each : eachSecond()) each(world);
    }
}
}  // namespace practice
