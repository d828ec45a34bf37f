#pragma once
#include "tables/Headcount.h"
#include "tables/Table.h"

// A city of the room, as everybody sees it.
struct RoomCityRecord {
    int cid = 0;
    int64_t rid = 0;
    int64_t uid = 0, camp = 0;  // whose it is; -1 nobody's
    int pos = 0;                // in the camp modes the member who holds it, 0 the whole camp
    std::string queue;          // the members who defend it, the first one first: "2,1"
    int level = 0;
    int64_t upgradeTs = 0;  // when a running upgrade ends
    int flag = 0;           // not 0 while a war flag stands
    int64_t battleId = 0;   // 0 in peace
    RECORD(cid, rid, uid, camp, pos, queue, level, upgradeTs, flag, battleId)
};

// What only its owner and his allies see of it. In the camp modes each member has a share of his own.
struct GarrisonRecord {
    int cid = 0;
    int64_t rid = 0;
    int64_t uid = 0;
    int pos = 0;                               // the member's; 0 is for all of them
    Headcount reserve, hurtArmy;               // soldiers without a general, and the wounded
    int auto_ = 0, autoNum = 0, autoArmy = 0;  // 1: upgrades itself, so many times more, and fills up its garrison
    int64_t refreshTs = 0;                     // from when the wounded have been healing
    RECORD(cid, rid, uid, pos, reserve, hurtArmy, auto_, autoNum, autoArmy, refreshTs)
};

struct CityTable : Table<&RoomCityRecord::cid> {};
struct GarrisonTable : Table<&GarrisonRecord::cid> {};
struct ShareTable : Table<&GarrisonRecord::cid, &GarrisonRecord::pos> {};
