#pragma once
#include "Award.h"

struct CfgLogin {
    int day = 0;
    int itemid = 0, count = 0;
    RECORD(day, itemid, count)
};

struct CfgActivity7days {
    int day = 0;
    Awards award;
    RECORD(day, award)
};

struct CfgActivityGold {
    int id = 0;             // 1 at noon, 2 in the evening
    std::vector<int> time;  // from this hour to that
    Award award;
    RECORD(id, time, award)
};

struct CfgActivityOnline {
    int minute = 0;  // after the one before
    Award award;
    RECORD(minute, award)
};

struct CfgActivityRank {
    int type = 0, rank = 0;
    Awards award;
    RECORD(type, rank, award)
};

struct CfgActivityRookie {
    int id = 0;
    std::string des;        // one or two goals, a line each
    std::vector<int> need;  // their targets
    Award award;
    RECORD(id, des, need, award)
};

struct CfgActivityUsual {
    int aid = 0;
    std::string name, img, des;
    int prop1 = 0, prop2 = 0, prop3 = 0;
    RECORD(aid, name, img, des, prop1, prop2, prop3)
};

struct CfgActivityUsualProp {
    int pid = 0;
    std::string pname, img;
    RECORD(pid, pname, img)
};

struct CfgActivityUsualAward {
    int id = 0;
    int reset = 0, limit = 0;  // so many exchanges; with `reset` 1 a day
    std::vector<int> sum;      // of each of the three props
    Award award;
    RECORD(id, reset, limit, sum, award)
};

struct CfgActivityOnepay {
    int id = 0;
    Awards award;  // pieces of equipment
    RECORD(id, award)
};

struct CfgActivitySumpay {
    int type = 0, id = 0;
    int sum = 0;
    Awards award;
    RECORD(type, id, sum, award)
};

struct CfgActivityLimitsumpay {
    int id = 0;
    int sum = 0;
    Award award;
    RECORD(id, sum, award)
};

struct CfgActivityOnecharge {
    int currency = 0, fee = 0;
    Awards awards;
    RECORD(currency, fee, awards)
};

struct CfgActivityOnechargeNew {
    int currency = 0, fee = 0, id = 0;
    Award awards;
    RECORD(currency, fee, id, awards)
};

struct CfgActivityPrepare {
    int tid = 0;
    std::string name;
    int times = 0;
    Award award;
    RECORD(tid, name, times, award)
};

struct CfgActivityTurntableTime {
    int time = 0;  // spins
    Award awards;
    RECORD(time, awards)
};

struct CfgActivityTurntableTurn {
    int id = 0;
    int tag = 0;
    Award awards;
    RECORD(id, tag, awards)
};

struct CfgActivityContinuepayDay {
    int day = 0;
    int money = 0;
    Awards awards;
    RECORD(day, money, awards)
};

struct CfgActivityContinuepayDays {
    int days = 0;
    Award awards;
    RECORD(days, awards)
};

struct CfgActivityActive {
    int id = 0;
    int type = 0;  // 1 every day, 2 drawn by the server
    std::string name, des;
    int need = 0, point = 0;
    RECORD(id, type, name, des, need, point)
};

struct CfgActivityActivePoint {
    int id = 0;
    int point = 0;
    Award award;
    RECORD(id, point, award)
};

struct CfgActivityAnniversary {
    int id = 0;
    int money = 0;  // gold that all players spend
    Awards awards;
    RECORD(id, money, awards)
};

struct CfgActivityLimitbigpay {
    int currency = 0, id = 0;
    int sum = 0;
    Awards awards;
    RECORD(currency, id, sum, awards)
};

struct CfgActivityTv {
    int id = 0;
    Awards award;
    std::string ja_jp, zh_cn, ko_kr, zh_tw;  // the video's address
    RECORD(id, award, ja_jp, zh_cn, ko_kr, zh_tw)
};

// The day's rewards come with the activity.
struct CfgActivityDaycharge {
    int id = 0;
    int money = 0;
    RECORD(id, money)
};

struct CfgActivityLimitrookierank {
    int rank = 0;  // the last place of the band
    Awards award;
    RECORD(rank, award)
};

struct CfgActivityTavern {
    int id = 0;
    std::vector<int> gids;
    RECORD(id, gids)
};
