#pragma once
#include <map>

#include "core/records.h"

// What is on for a while and has a button of its own.
struct Event {
    int open = 0;
    int64_t sts = 0, ets = 0;
    RECORD(open, sts, ets)

    int64_t end(int64_t now) const { return open && sts <= now && now < ets ? ets : 0; }  // 0: it isn't on
};

// One top-up of a price brings a gift, once a day.
struct DailyGift : Event {
    int fee = 0, currency = 0;
    int64_t chargeTs = 0, fetchTs = 0;  // when it was paid today, and when the gift was fetched; 0 before
    RECORD(open, sts, ets, fee, currency, chargeTs, fetchTs)

    bool isReady() const { return chargeTs > 0 && fetchTs <= 0; }
    bool isFetched() const { return chargeTs > 0 && fetchTs > 0; }
};

// The general who can be won by recruiting, and how well he thinks of the player.
struct Favour {
    static constexpr int most = 100;

    int gid = 0;  // 0 once all of the event were won
    int loyalty = 0;
    RECORD(gid, loyalty)
};

struct LimitedRecruit : Event {
    std::optional<Favour> info;  // missing until the event has begun for the player
    RECORD(open, sts, ets, info)
};

// Props of three kinds are collected and traded.
struct Festival {
    int aid = 0;                        // of `cfg_activity_usual`; 0: there is none
    int64_t sts = 0, ets = 0, fts = 0;  // until when it lasts, and until when one can trade
    std::map<std::string, int> info;    // "prop1" to "prop3", and how often each trade was made: "value1" and on
    RECORD(aid, sts, ets, fts, info)

    int& props(int kind) { return info["prop" + std::to_string(kind)]; }
    int& trades(int id) { return info["value" + std::to_string(id)]; }
};

struct FestivalOver {};  // though its button still showed
