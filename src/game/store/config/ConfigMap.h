#pragma once
#include "core/modules.h"

// The size of the room's map, in map points, and what follows from it.
class ConfigMap {
public:
    static constexpr float MAP_WIDTH_SMALL = 220;  // the mini-map
    float MAP_WIDTH = 4800, MAP_HEIGHT = 2700;

    void modification(float width, float height) { MAP_WIDTH = width, MAP_HEIGHT = height; }

    float SCALE_RATE() const { return MAP_WIDTH_SMALL / MAP_WIDTH; }
};
