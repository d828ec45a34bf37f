#pragma once
#include "game/scene/Screen.h"

// Opens a box with a piece of equipment, which flies out of it and into its tab of the bag.
void openBox(const Screen& bag, int itemid);
