#pragma once
#include "game/store/formulas/tiers.h"

// The player, as his activities ask for him.
Taker taker();
