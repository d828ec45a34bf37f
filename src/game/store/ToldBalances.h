#pragma once
#include <map>

#include "rewards.h"

// The server may tell by itself how much of a thing the player has, and answer right after it the call whose price or
// gift is counted here too. Only the server knows whether the one contained the other, so it is asked again.
class ToldBalances {
public:
    void told(int itemid);
    void counted(const Rewards& rewards) const;

private:
    bool isFresh(int itemid) const;

    std::map<int, int64_t> times;
};
