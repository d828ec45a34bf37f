#pragma once
#include <climits>
#include <vector>

#include "engine/geometry.h"

// What isn't under the fog of the tutorial's map, in cells. Whatever else stands there has a cloud of its own.
class Clearing {
public:
    static constexpr Size cell{60, 36};

    Clearing();

    bool has(Vec point) const;
    bool meets(const Rect& area) const;
    // Where a small cloud leaves the clear cities alone: a flag stands on the left, the garrison's signs on the right.
    Vec beside(Vec cloud, Size size) const;

private:
    // Large cells of the map are clear as far as they reach into the box round the tutorial's cities.
    struct Box {
        int left = INT_MAX, right = 0, bottom = INT_MAX, top = 0;
        Box();
        bool clears(Vec point) const;
    };
    struct Place {
        Vec at;
        bool clear;
    };
    bool isClear(Vec point) const;

    const Box box;
    const Size size;
    std::vector<Place> places;
    std::vector<bool> cells;
};
