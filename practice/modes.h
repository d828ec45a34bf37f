#pragma once
#include "game/store/records/GameMode.h"

namespace practice {
constexpr bool hasCamps(int mode) { return mode != GameMode::NORMAL && mode != GameMode::CHALLENGE; }
constexpr bool isWeekend(int mode) { return mode == GameMode::WGEMPEROR || mode == GameMode::LYC; }
}  // namespace practice
