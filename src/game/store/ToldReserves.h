#pragma once
#include <map>

#include "records/cities.h"

// That soldiers leave or join a city's reserve may be told twice: by the city's own record, and by what becomes of
// them, such as a general who leads more. The record knows best, and what comes soon after it is a part of it.
class ToldReserves {
public:
    void told(const RoomCityRecord& share);         // by the record
    bool knows(const RoomCityRecord& share) const;  // whether it has told of what happens now
    void forget() { times.clear(); }

private:
    std::map<std::pair<int, int>, int64_t> times;
};
