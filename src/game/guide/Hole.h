#pragma once
#include <array>
#include <optional>

#include "engine/Node.h"
#include "tables/stories.h"

// The part of the game area that the tutorial leaves open.
struct Hole {
    Rect area;
    bool onRight = false;  // of the middle
    bool byKey = false;    // on the desktop a key does it, too

    Vec middle() const { return {area.x + area.width / 2, area.y + area.height / 2}; }
    std::array<Rect, 4> walls() const;  // below it, on its left, on its right, above it
};

bool isPlace(const CfgGuide& step);  // else it points at a widget
Hole holeAt(const CfgGuide& step);

// Round a widget; none while it can't be seen, or lies under a dialog. What lies over the overlay doesn't count.
std::optional<Hole> holeRound(const std::string& widget, const Node* overlay = nullptr);
void touch(const Hole& hole);                                      // as a finger does
bool showsBehind(const std::string& widget, const Node* overlay);  // at least in part
