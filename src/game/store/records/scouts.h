#pragma once
#include "tables/Headcount.h"
#include "tables/Table.h"

// What scouts have found in a city, for six hours.
struct ScoutRecord {
    int64_t id = 0, rid = 0;
    int64_t uid = 0;  // who sent them: the player or the ally
    int tarcid = 0;
    struct General {
        int gid = 0, armynum = 0, level = 0;
        RECORD(gid, armynum, level)
    };
    std::vector<General> general;
    Headcount reserve, hurtArmy;
    int64_t endTs = 0;
    RECORD(id, rid, uid, tarcid, general, reserve, hurtArmy, endTs)

    bool isOver(int64_t now) const { return endTs && endTs < now; }  // the server may say it late
};

struct ScoutTable : Table<&ScoutRecord::id> {};
