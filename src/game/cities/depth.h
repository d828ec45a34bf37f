#pragma once
#include "engine/Node.h"

constexpr int movesPerSecond = 10;  // for people in the yard: they are small

// Puts something on the ground of the yard: what stands nearer covers what stands behind it.
inline void stand(Node& on, Vec place) {
    constexpr float top = 750;
    on.setPosition(place);
    on.setOrder(int(top - place.y));
}
