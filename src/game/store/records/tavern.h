#pragma once
#include <numeric>

#include "events.h"
#include "tables/Award.h"

// Generals visit the tavern in groups of three. A player who drinks with one of them long enough can win him, and the
// others leave.
struct TavernGroup {
    static constexpr int last = 5, guests = 3;
    static constexpr int64_t stay = 100'800;  // seconds
    static constexpr int most = 100;          // of a guest's favour

    int gidID = 0;           // of `cfg_activity_tavern`, from 1 on
    int64_t ts = 0;          // when it came
    std::vector<int> gids;   // how often each of them was recruited
    Awards equip;            // what the next toast with each of them brings
    std::vector<int> lover;  // their favour
    int isOver = 0;          // for this player
    RECORD(gidID, ts, gids, equip, lover, isOver)

    bool hasRecruited() const { return std::accumulate(gids.begin(), gids.end(), 0) > 0; }
    int shown() const { return gidID + hasRecruited(); }  // then the next one is to come
    int64_t leaves() const { return ts + stay; }
    bool isEmpty() const { return isOver || shown() > last; }
};

struct TavernRecord : Event {
    TavernGroup info;
    RECORD(open, sts, ets, info)

    int64_t end(int64_t now) const { return info.isEmpty() ? 0 : Event::end(now); }
};

struct TavernClosed {};  // for the player, who has recruited from the last group
