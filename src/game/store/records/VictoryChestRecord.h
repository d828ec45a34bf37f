#pragma once
#include "core/records.h"

// A chest won in a room, which opens after some days.
struct VictoryChestRecord {
    int64_t id = 0;
    int pos = 0;           // its slot, 1 to 4; below 0 without one
    int boxId = 0;         // of `cfg_victorybox`
    int64_t sts = 0;       // since when it has been counting down; 0 not yet, -1 it can be opened
    int64_t costTime = 0;  // seconds counted before
    RECORD(id, pos, boxId, sts, costTime)
};
