#pragma once
#include "game/store/records/rooms.h"

namespace practice {
constexpr bool hasCamps(int mode) { return mode != GameMode::NORMAL && mode != GameMode::CHALLENGE; }
}  // namespace practice
