#pragma once
#include "game/store/records/lords.h"
#include "practice/World.h"

namespace practice {
// Every day counts as a login day.
inline int loginDays(Player& lord) {
    constexpr int64_t day = 86'400;
    return int((lord.world.now() - lord.role().createTs) / day) + 1;
}
}  // namespace practice
