#pragma once
#include <map>
#include <vector>

#include "records/cities.h"

// That soldiers leave or join the reserve of a player's own city may be told twice: by the city's own record, and by
// what becomes of them, such as a general who leads more. What the record has changed already isn't counted again.
class ToldReserves {
public:
    void told(const RoomCityRecord& share, int64_t change);       // by the record
    int64_t rest(const RoomCityRecord& share, int64_t soldiers);  // of those who join or, below 0, leave it now
    void forget() { changes.clear(); }

private:
    struct Change {
        int64_t soldiers;
        int64_t message;
    };
    std::map<std::pair<int, int>, std::vector<Change>> changes;  // by city and position
};
