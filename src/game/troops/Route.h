#pragma once
#include <cstdint>

// Where a march goes. The way, its time and its food depend on who has which city now, and on the hour.
struct Route {
    int cid = 0, tarcid = 0;

    int steps() const;        // 0: there is no way any more
    bool isPeaceful() const;  // to a city of the player's own
    bool isDear() const;      // lords are dear to attack at night
    int seconds() const;
    int64_t food(int64_t soldiers) const;
};
