#pragma once
#include <cstdint>
#include <map>
#include <utility>
#include <vector>

struct RoomCityRecord;

// That soldiers leave or join the reserve of a player's own city may be told twice: by the city's own record, and by
// what becomes of them, such as a general who leads more. What the record has changed already isn't counted again.
class ToldReserves {
public:
    void told(const RoomCityRecord& share, int64_t change);       // by the record
    int64_t rest(const RoomCityRecord& share, int64_t soldiers);  // of those who join or, below 0, leave it now
    void forget() { shares.clear(); }

private:
    void makeSure();

    struct Change {
        int64_t soldiers;
        int64_t message;
    };
    struct Share {
        std::vector<Change> changes;
        int64_t leftOut = 0;  // of those who were told of since, as the record seemed to know of them
    };
    std::map<std::pair<int, int>, Share> shares;  // by city and position
    bool asks = false;
};
