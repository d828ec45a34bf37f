#pragma once
#include "core/records.h"

// The emperor's contest, the next one or the one that runs.
struct ContestRecord {
    int64_t id = 0;                      // also of its room
    int64_t applySts = 0, applyEts = 0;  // lords sign up from, to
    int64_t idleTs = 0;                  // the battle begins
    int64_t endTs = 0;                   // 0 until it is over
    int64_t employTs = 0;                // before the battle: until then lords may change whom they have accepted,
    int64_t enlistTs = 0;                // and until then heroes follow them
    RECORD(id, applySts, applyEts, idleTs, endTs, employTs, enlistTs)

    bool runs(int64_t now) const { return id && idleTs <= now && !endTs; }
};
