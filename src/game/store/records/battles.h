#pragma once
#include "core/records.h"
#include "core/strings.h"

// How a battle went. A side's soldiers may come in several parts, "500;200".
struct BattleReportRecord {
    int64_t id = 0;
    int acid = 0, dcid = 0;          // the cities: where the attack came from, where it went
    int64_t auid = 0, duid = 0;      // the attacker and the defender; -1 nobody's garrison
    int64_t acamp = 0, dcamp = 0;    // theirs in the camp modes
    std::string anum, alost, aleft;  // soldiers at the start, lost, left
    std::string dnum, dlost, dleft;
    int wall = 0;  // of what was lost, the wall's part: it is mended
    std::string aaward, daward;
    int atkexpadd = 0, defexpadd = 0;  // percent more experience
    int64_t winner = 0;                // a uid, in the camp modes a camp
    int64_t ets = 0;
    int aread = 0, dread = 0;      // above 0: it has been read
    std::string atkread, defread;  // the same for the members of the camps, "1,0,0"
    RECORD(id, acid, dcid, auid, duid, acamp, dcamp, anum, alost, aleft, dnum, dlost, dleft, wall, aaward, daward,
           atkexpadd, defexpadd, winner, ets, aread, dread, atkread, defread)
};

// All soldiers of a side.
inline int64_t sumOfParts(const std::string& parts) {
    double all = 0;
    for (const auto part : splitToInt(parts, ';')) all += part;
    return int64_t(all);
}

// What a player has done in a week.
struct WeekReportRecord {
    int64_t week = 0;  // its beginning; also the report's id
    int64_t uid = 0;
    int game = 0, win = 0, fail = 0;
    int play = 0;      // players eliminated
    int64_t kill = 0;  // enemy soldiers
    int city = 0;      // cities taken
    int officepoint = 0, officeexp = 0;
    RECORD(week, uid, game, win, fail, play, kill, city, officepoint, officeexp)
};
