#pragma once
#include "tables/Table.h"

// Generals, or soldiers alone, on their way from one city to another.
struct MarchRecord {
    static constexpr int fighting = 2;  // a state: it has arrived, and the city is defended

    int64_t id = 0, rid = 0;
    int64_t uid = 0;
    int cid = 0, tarcid = 0;
    int64_t taruid = 0;
    int64_t sts = 0, ets = 0;  // start and arrival
    int state = 0;
    int totalNum = 0;            // soldiers of a transport; 0 for generals
    int subTimes = 0;            // how often it was sped up
    int oldCid = 0, nowCid = 0;  // once it has turned back: where it was going, where it is
    RECORD(id, rid, uid, cid, tarcid, taruid, sts, ets, state, totalNum, subTimes, oldCid, nowCid)
};

struct MarchTable : Table<&MarchRecord::id> {};
