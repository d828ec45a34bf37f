#pragma once
#include "core/records.h"

// What an activity counts of a player. Each needs some of these.

struct FetchedTier {
    int actid = 0, cfgid = 0;  // of which activity, and which of its tiers
    int64_t fetch = 0;         // when
    RECORD(actid, cfgid, fetch)
};

struct RookieTask {
    int taskid = 0;
    int64_t fetch = 0, finish = 0;  // 0: not yet
    std::vector<int> times;         // how far each of its goals is
    RECORD(taskid, fetch, finish, times)
};

struct GrowthFund {
    int64_t chargeMoney = 0;  // gold that was topped up in time
    int64_t endTs = 0;
    RECORD(chargeMoney, endTs)

    bool isPaid() const { return chargeMoney >= 1200; }
};

struct PreparationTask {
    int aid = 0;  // of `cfg_activity_prepare`
    int times = 0;
    int64_t receiveTs = 0;  // above 0 once it was rewarded
    RECORD(aid, times, receiveTs)
};

struct WheelTurns {
    int finishTime = 0;     // today
    std::string fetchTime;  // the numbers of turns that were rewarded: "5;15"
    RECORD(finishTime, fetchTime)
};

struct ActiveTask {
    int tid = 0;  // of `cfg_activity_active`
    int amount = 0;
    int64_t cts = 0, rts = 0, quitTs = 0;  // when it was finished, rewarded, given up; 0: not yet
    RECORD(tid, amount, cts, rts, quitTs)

    bool isReady() const { return cts > 0 && !rts && !quitTs; }
};

struct ActivePoints {
    int point = 0;
    int64_t rts1 = 0, rts2 = 0, rts3 = 0;  // when what they bring was fetched
    RECORD(point, rts1, rts2, rts3)

    int64_t& fetched(int tier) { return tier == 1 ? rts1 : tier == 2 ? rts2 : rts3; }
};

struct Activeness {
    ActivePoints point;
    std::vector<ActiveTask> fix, rand;  // everybody's, and those that the player has drawn
    RECORD(point, fix, rand)

    static constexpr int mostPoints = 800;  // for which tasks are drawn
    bool isFull() const { return point.point >= mostPoints; }
};

struct TopUp {
    int type = 0;  // which tiers it counts for
    int64_t amount = 0;
    RECORD(type, amount)
};

struct DailyTopUp {
    int64_t money = 0;   // gold, today
    std::string awards;  // of today's tiers, parted by "|"
    RECORD(money, awards)
};

struct TopUpInARow {
    int64_t money = 0;                        // gold, today
    int64_t dayFetchTs = 0, daysFetchTs = 0;  // when today's reward was fetched, and the one for all days
    RECORD(money, dayFetchTs, daysFetchTs)
};

struct SingleTopUp {
    int fee = 0, currency = 0;
    int64_t chargeTs = 0;  // above 0 once it was paid today
    int fetchId = 0;       // the rewards that were chosen: 3, then 35
    RECORD(fee, currency, chargeTs, fetchId)

    int picks() const { return (fetchId % 10 > 0) + (fetchId / 10 > 0); }
    bool hasPicked(int id) const { return id == fetchId % 10 || id == fetchId / 10; }
};

// Something that is on for a while.
struct Activity {
    int id = 0;
    int open = 0;
    int64_t sts = 0, ets = 0;
    int sort = 0;  // its place in the list
    std::string title;
    int timeLimit = 0;  // 1 marks it as limited
    std::string table;  // the rule of its red dot
    Json info;          // the `FetchedTier`s; the login calendar and the rookie's tasks have lists of their own

    int64_t serverNew = 0;          // gift of the day: when the server opened
    int64_t time = 0, loginTs = 0;  // time online: the seconds before this login, and when that was
    int64_t serverEnd = 0;          // ranking's notice
    int day = 0;                    // rookie's tasks: which it is
    bool before = false;            // and whether the older ones apply
    GrowthFund fundInfo;
    std::vector<PreparationTask> prepare;
    WheelTurns turntable;
    Activeness activite;
    Json role;       // the leader in office points, or the rookies' whole ranking
    int inList = 0;  // film: 1 if it is the one of the table, otherwise `info` tells it
    Json film;       // which is kept here then, once it has been rewarded

    TopUp pay;
    int64_t all = 0, oneself = 0;  // gold spent by all players, and by this one
    std::vector<int64_t> days;     // gold topped up on each day
    TopUpInARow continuepay;
    DailyTopUp daycharge;
    std::string fetch;  // today's tiers: "1,0,0", 1 for those that were fetched
    std::vector<SingleTopUp> oneChargeNew;

    RECORD(id, open, sts, ets, sort, title, timeLimit, table, info, serverNew, time, loginTs, serverEnd, day, before,
           fundInfo, prepare, turntable, activite, role, inList, film, pay, all, oneself, days, continuepay, daycharge,
           fetch, oneChargeNew)

    bool isOn(int64_t now) const { return open && sts < now && now < ets; }
};
