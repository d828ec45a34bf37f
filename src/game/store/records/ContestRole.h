#pragma once
#include "core/records.h"

// The player's place in a contest.
struct ContestRole {
    int64_t uid = 0;
    int64_t camp = 0;      // 0 for a hero without a lord
    int position = 0;      // 1 the lord, 2 the general, 3 the strategist; 0 without a seat yet
    int state = 0;         // 0 a hero not yet accepted, 1 taking part, 2 not selected
    int receiveAward = 0;  // above 0 the player can only watch
    RECORD(uid, camp, position, state, receiveAward)
};
