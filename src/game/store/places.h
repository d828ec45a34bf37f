#pragma once
#include <vector>

#include "core/values.h"

// Generals by their places, 0 for an empty one.

void dropEmptyEnd(std::vector<int>& gids);    // what is behind the last general
Json placesForServer(std::vector<int> gids);  // an empty place is a null there, and nobody at all an empty object
