#pragma once
#include <array>
#include <optional>

#include "engine/geometry.h"
#include "tables/stories.h"

// What of the game area the tutorial leaves open.
struct Hole {
    Rect area;
    bool onRight = false;  // of the middle

    std::array<Rect, 4> walls() const;  // below it, on its left, on its right, above it
};

bool isPlace(const CfgGuide& step);  // else it points at a widget
Hole holeAt(const CfgGuide& step);
std::optional<Hole> holeRound(const std::string& widget);  // none while it can't be seen
