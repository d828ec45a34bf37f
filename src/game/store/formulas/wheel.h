#pragma once
#include "game/store/records/itemClass.h"

// The lucky wheel: a day's first turn is free.
namespace wheel {
constexpr int mostTurns = 50, several = 5;
constexpr int64_t price = 50;
constexpr int gift = Item::tacticPack;  // comes with each turn

// Several at once only after the free one.
constexpr bool allows(int before, int turns) { return before <= mostTurns - turns && (before || turns == 1); }
}  // namespace wheel
