#pragma once
#include <array>

#include "game/store/records/generals.h"
#include "tables/battles.h"

// How many nodes are lit on each of a general's four star maps; the seventh completes a map.
std::array<int, 4> litNodes(const GeneralRecord& general);

// As a demotion notes it, there may be more than four maps, and more than seven stars on one.
bool wasAwakened(const std::string& maps);

int completeMaps(const GeneralRecord& general);  // also the level of the awakened skill; 0: it still sleeps

int rateOf(const CfgSkill& awakened, int level);  // the number in its description, at level 1 to 4
