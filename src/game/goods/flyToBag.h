#pragma once
#include "game/scene/Screen.h"
#include "game/store/rewards.h"

// A chest opens at that place of the scene, and what was in it flies into the bag, which takes no touch meanwhile.
void flyToBag(const Screen& bag, Vec chest, const Rewards& contents);
