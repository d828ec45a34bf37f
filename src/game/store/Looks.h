#pragma once
#include "records/looks.h"

// What the player's cities and his lord can look like, as it was last asked for.
struct Looks {
    std::vector<OutwardRecord> cities;
    std::vector<FigureRecord> lords;
};
