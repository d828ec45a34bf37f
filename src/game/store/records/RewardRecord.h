#pragma once
#include "core/records.h"

// What a player was given; a negative amount is a cost.
struct RewardRecord {
    int itemid = 0;
    int64_t amount = 0;
    int gid = 0;     // above 0: that general's souls
    int64_t id = 0;  // of the piece of equipment, the general or the timed stack
    int64_t ts = 0;  // when a timed stack ends
    RECORD(itemid, amount, gid, id, ts)
};
