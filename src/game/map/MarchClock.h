#pragma once
#include <cstdint>

class Screen;

// Marches end by the clock: nobody tells of those that arrive. Armies that are about to attack are told of before. What
// scouts have found is worth nothing any more after some hours.
class MarchClock {
public:
    void tick(const Screen& map);  // every second

private:
    static void askForMarches(const Screen& map);

    int64_t last = 0;
};
