#pragma once
#include "core/records.h"

// A residence, a market or a farm in one of a city's ten places.
struct BuildingRecord {
    int64_t id = 0;
    int cid = 0;            // its city; 0 where the server doesn't say
    int position = 0;       // 1 to 10
    int bid = 0;            // of `cfg_building`: the kind * 10000 + the level, 0 while it is first built
    int64_t upgradeTs = 0;  // when the work on it ends; the level follows
    int64_t createTs = 0;
    RECORD(id, cid, position, bid, upgradeTs, createTs)

    enum { residence = 1, market, farm };
    int kind() const { return bid / 10'000; }
    int level() const { return bid % 100; }
};
