#pragma once
#include "rewards.h"

// What a recruit has brought: a new general, or the souls of one who was there already.
struct RecruitCard {
    struct Souls {
        int gid = 0;
        int64_t num = 0;
        RECORD(gid, num)
    };
    Json general;
    std::optional<Souls> soul;
    RECORD(general, soul)
};

struct Recruits {
    std::vector<RecruitCard> generals;
    int64_t cost = 0;
    int costItem = 0;
    RECORD(generals, cost, costItem)
};

// Takes over the new generals. What is returned, price and all, `addItemArry` takes, and deals the cards.
Rewards takeRecruits(const Recruits& recruits);
