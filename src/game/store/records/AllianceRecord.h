#pragma once
#include "core/records.h"

// A pact between two players of a room, or the offer of one.
struct AllianceRecord {
    enum State { offered, concluded, over };

    int64_t id = 0;
    int64_t owner = 0, other = 0;  // who offered it to whom
    int state = offered;           // any other than these is over, too
    int64_t rid = 0;
    RECORD(id, owner, other, state, rid)
};
