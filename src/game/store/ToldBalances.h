#pragma once
#include <map>

#include "rewards.h"

// The server may tell by itself how much of a thing the player has, before it answers the call whose price or gift is
// counted here too. Whether the one contained the other only the server knows.
class ToldBalances {
public:
    void told(int itemid);
    bool mayContain(const RewardRecord& reward) const;  // of the answer that is being taken over
    static void askAgain(const Rewards& uncertain);
    static void takeItems(const Json& all);  // "Role@getItems"

private:
    std::map<int, int64_t> messages;  // the one that told of it last, by the thing's id
};
