#pragma once
#include <map>

#include "game/connection/LatestNews.h"
#include "rewards.h"

// The server may push a new balance before it answers the call that has changed it. The client can't know whether the
// balance already contains the price or the gift in the answer.
class ToldBalances {
public:
    void told(int itemid);
    void counted() { own.came(); }
    bool mayContain(const RewardRecord& reward) const;  // of the answer that is being taken over
    static void askAgain(const Rewards& uncertain);
    bool mayBeNewerThan(const std::string& call) const;  // than the answer to it that is being taken over
    static void takeItems(const Json& all);              // "Role@getItems"

private:
    std::map<int, LatestNews> latest;  // by the thing's id
    LatestNews own;                    // what was granted or charged, and counted here
};
