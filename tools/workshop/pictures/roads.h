#pragma once
#include <string>
#include <vector>

#include "formula.h"

// Lays roads between neighbouring cities into a land's drawing, as its path "roads". They bend round mountains and
// woods; what still stands in their way, or where a city is, gives way.
// A mark of the drawing stands on each corner of an unseen line; the size of its marker is the ground that it takes.
std::string withRoads(const std::string& svg, const std::vector<Values>& cities);
