#pragma once
#include "engine/geometry.h"

// Where units stand, from the middle of the field: 1 to 3 is the front line, 4 to 6 the back line, 0 the wall. The
// attackers come from the lower left.
namespace places {
constexpr Vec homes[2][7] = {{{270, 160}, {160, -100}, {10, -25}, {-140, 50}, {280, -40}, {130, 35}, {-20, 110}},
                             {{}, {-330, -70}, {-180, -145}, {-30, -220}, {-450, -130}, {-300, -205}, {-150, -280}}};

constexpr bool isOnField(int slot) { return slot >= 1 && slot <= 6; }
inline Vec getPosition(bool attacks, int slot) { return homes[attacks][isOnField(slot) ? slot : 0]; }

// Where somebody stops in front of it.
inline Vec getPositionBefore(bool attacks, int slot) {
    if (!isOnField(slot)) return {190, 60};
    return getPosition(attacks, slot) + Vec{90, 45} * (attacks ? 1.f : -1.f);
}

inline Vec getAreaCenter(bool attacks) { return (getPosition(attacks, 2) + getPosition(attacks, 5)) * .5f; }
}  // namespace places
