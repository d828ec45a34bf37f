#pragma once
#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "game/connection/LatestNews.h"

struct GarrisonRecord;

// A change of a city's reserve may arrive twice: in the city's record, and through its cause, such as a general who
// leads more soldiers. This counts it once.
class ToldReserves {
public:
    void told(const GarrisonRecord& share, int64_t change);       // by the record
    int64_t rest(const GarrisonRecord& share, int64_t soldiers);  // of those who join or, below 0, leave it now
    void forget() { shares.clear(); }

private:
    void makeSure();

    struct Change {
        int64_t soldiers;
        LatestNews news;
    };
    struct Share {
        std::vector<Change> changes;
        int64_t leftOut = 0;  // of those who were told of since, as the record seemed to know of them
    };
    std::map<std::pair<int, int>, Share> shares;  // by city and position
    bool asks = false;
};
