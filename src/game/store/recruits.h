#pragma once
#include "rewards.h"

// How far the player has come with recruiting, as it was last asked for.
struct RecruitInfo {
    int moneyTs = 0;       // recruits for gold so far
    int force = 1;         // the faction that is recruited from
    int64_t freeTime = 0;  // when the next one is free
    RECORD(moneyTs, force, freeTime)
};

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

// Takes over the new generals. Give what it returns, price included, to `addItemArry`, which deals the cards.
Rewards takeRecruits(const Recruits& recruits);
