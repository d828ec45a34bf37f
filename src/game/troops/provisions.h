#pragma once
#include <cstdint>

#include "core/alerts.h"

class Label;

// Goes on once there is food enough: now, or after the player has paid for what is short. It is for soldiers of a city;
// `food` tells how much they need whenever it is asked, and 0 once nobody sets out any more.
void provide(const std::function<int64_t()>& food, int cid, const Act& next);

void drawFood(Label& label, int64_t food);  // red if there isn't so much
void tellFoodEaten(int64_t food);           // in a toast
void tellCopperPaid(int64_t copper);
