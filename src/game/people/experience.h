#pragma once
#include "core/Ui.h"

// The level that his experience has earned a lord: above his own after he was sent down.
int earnedLevel(int level, int exp);

// How much of a level is done, on its bar and in numbers. The last one has nothing above it.
void drawExperience(const Ui& ui, int level, int exp);
