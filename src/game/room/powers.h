#pragma once
#include <set>
#include <string>
#include <vector>

#include "game/store/records/AllianceRecord.h"

// A power that is still in the game, for the list beside the whole map.
struct Power {
    int64_t camp = 0;
    std::string name;
    int color = 0;
    bool allied = false;  // with the one before
};

// The player comes first, then the allies side by side. `holders` are the camps that hold a city.
std::vector<Power> powersOf(const std::vector<AllianceRecord>& alliances, const std::set<int64_t>& holders);
