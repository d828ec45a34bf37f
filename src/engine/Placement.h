#pragma once
#include <string_view>

#include "geometry.h"

// A length in a layout: "40", "50%" of the parent, or "100%-30".
struct Measure {
    float share = 0, units = 0;

    static Measure parse(std::string_view text);
    float of(float parent) const { return share * parent + units; }
};

// Where a node stands in a parent whose size may change.
struct Placement {
    Measure x, y, width, height;
    bool moves = false, stretches = false;  // whether place or size depend on the parent
};
