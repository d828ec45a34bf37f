#pragma once
#include "tiers.h"

// How each activity comes to its tiers, and what is written down once one of them was fetched. For most that is an
// entry in its `info`: their rules needn't know of it.
using Tiers = std::vector<Tier>;

struct TierRule {
    int activity;
    std::string table;  // as the server calls it; without one there is no red dot
    Tiers (*tiers)(const Activity& activity, const Taker& taker);
    void (*setFetched)(Activity& activity, const Tier& tier, int64_t now) = nullptr;
};

extern const std::vector<TierRule> freeTiers;   // for coming, staying and playing
extern const std::vector<TierRule> topUpTiers;  // for gold that was topped up or spent
