#pragma once
#include <cstdint>

// Where a march goes, so many steps away. Time and food depend on who has the target now, and on the hour.
struct Route {
    int cid = 0, tarcid = 0, steps = 0;

    bool isPeaceful() const;  // to a city of the player's own
    bool isDear() const;      // lords are dear to attack at night
    int seconds() const;
    int64_t food(int64_t soldiers) const;
};
