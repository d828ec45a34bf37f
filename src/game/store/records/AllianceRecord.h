#pragma once
#include "core/records.h"

// A pact between two players of a room, or the offer of one.
struct AllianceRecord {
    int64_t id = 0;
    int64_t owner = 0, other = 0;  // who offered it to whom
    int state = 0;                 // 0 offered, 1 concluded
    int64_t rid = 0;
    RECORD(id, owner, other, state, rid)
};
