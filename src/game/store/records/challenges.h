#pragma once
#include "core/records.h"

// A battle between the chosen generals of two friends, once it is over.
struct ChallengeReport {
    int64_t bid = 0;
    int sid = 0;                     // of the game server that keeps it
    int64_t atkUid = 0, defUid = 0;  // who has challenged whom
    int64_t victory = 0;             // of whom
    int64_t endTs = 0;
    std::string atkName, defName;
    std::string anum, aleft, dnum, dleft;  // soldiers, as in a `BattleReportRecord`
    int64_t atkreadTs = 0, defreadTs = 0;  // 0: not yet
    RECORD(bid, sid, atkUid, defUid, victory, endTs, atkName, defName, anum, aleft, dnum, dleft, atkreadTs, defreadTs)
};
