#pragma once
#include <cstdint>

// Marches end by the clock, as the server doesn't report arrivals. Attacks are announced shortly before. What scouts
// have found expires after some hours.
class MarchClock {
public:
    void tick();  // every second

private:
    int64_t last = 0;
};
