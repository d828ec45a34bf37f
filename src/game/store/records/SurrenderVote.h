#pragma once
#include "core/records.h"

// Whether a camp gives up. It does once all its members agree.
struct SurrenderVote {
    int64_t owner = 0;               // who proposed it; 0 nobody
    std::vector<int64_t> surrender;  // who agrees
    RECORD(owner, surrender)
};
