#pragma once
#include "core/records.h"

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

// What scouts have found in a city, for six hours. Its soldiers are counted times 100.
struct ScoutRecord {
    int64_t id = 0, rid = 0;
    int64_t uid = 0;  // who sent them: the player or the ally
    int tarcid = 0;
    struct General {
        int gid = 0, armynum = 0, level = 0;
        RECORD(gid, armynum, level)
    };
    std::vector<General> general;
    int reserve = 0, hurtArmy = 0;
    int64_t endTs = 0;
    RECORD(id, rid, uid, tarcid, general, reserve, hurtArmy, endTs)
};
