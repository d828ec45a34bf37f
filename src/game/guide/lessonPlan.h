#pragma once
#include "tables/stories.h"

// When which guide comes. Each leads through a few steps; `guideStep` of the player is the last one that ended.
std::vector<CfgGuide> stepsOf(int guide);
bool goesOn(int guide);  // into the next one, without a pause
bool isFirstBattle();    // it is being fought now
int guideDue();          // in the room where the player is now; 0 none
