#pragma once
#include <map>

#include "records/cities.h"

// That soldiers leave or join a city's reserve may be told twice: by the city's own record, and by what becomes of
// them, such as a general who leads more. Whichever comes first counts.
class ToldReserves {
public:
    void told(const RoomCityRecord& before, const RoomCityRecord& now);  // by the record
    bool knows(const RoomCityRecord& share, int change);  // whether it has told of these soldiers already
    void forget() { open.clear(); }

private:
    struct Change {
        int soldiers = 0;
        int64_t ts = 0;
    };
    Change& changeOf(const RoomCityRecord& share);

    std::map<std::pair<int, int>, Change> open;  // nobody has said yet what has become of them
};
