#pragma once
#include <cstdint>

#include "core/alerts.h"

// Goes on once there is so much food: now, or after the player has paid for what is short.
void provide(int64_t food, const Act& next);

void tellFoodEaten(int64_t food);  // in a toast
