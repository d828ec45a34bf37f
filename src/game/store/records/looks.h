#pragma once
#include <map>
#include <vector>

#include "core/records.h"

// How the cities of a player can look.
struct OutwardRecord {
    int outward = 0;  // of `cfg_outward`; 1 everybody has
    int state = 0;    // 1: they do
    int64_t ets = 0;  // when it ends; below 0 never
    RECORD(outward, state, ets)
};

// A look that the player's lord can have.
struct FigureRecord {
    int figure = 0;   // of `cfg_monarch_figure`; 1 to 4 everybody has
    int state = 0;    // 1: it is worn
    int64_t ets = 0;  // when it ends; below 1 never
    RECORD(figure, state, ets)
};
