#pragma once
#include <cstdint>

// Marches end by the clock: nobody tells of those that arrive. Armies that are about to attack are told of before. What
// scouts have found is worth nothing any more after some hours.
class MarchClock {
public:
    void tick();  // every second

private:
    int64_t last = 0;
};
