#pragma once
#include "tables/Table.h"

// A general that somebody owns, at most one of each `gid`.
struct GeneralRecord {
    int64_t id = 0;
    int gid = 0;  // of `cfg_general`
    int64_t uid = 0;
    int level = 1, star = 0;
    // Four star maps: map m with n of its seven stars lit is m * 10000 + n, or 0.
    std::string awaken = "0;0;0;0";
    int upAdd = 0;                  // percent more growth
    int showMe = 0, showOther = 0;  // 1: the owner, the others see the awakened portrait
    int lord = 0;                   // the general he serves as a lieutenant; 0 none
    int hide = 0;                   // 1: benched
    int64_t initTs = 0;             // since when he is owned

    int cid = 0;         // the city he stands in; 0 none
    int pos = 0;         // his place there from 1 on; 0 and 1000 none
    int64_t teamid = 0;  // his march; 0 none
    int armynum = 0;     // soldiers
    int armytype = 1;
    int ware = 0;  // the tool he carries
    int morale = 70;

    // Before a demotion; without one the level is 0.
    int frontLv = 0, frontStar = 0;
    std::string frontAwaken;
    RECORD(id, gid, uid, level, star, awaken, upAdd, showMe, showOther, lord, hide, initTs, cid, pos, teamid, armynum,
           armytype, ware, morale, frontLv, frontStar, frontAwaken)
};

struct GeneralTable : Table<&GeneralRecord::gid> {};  // of one lord
