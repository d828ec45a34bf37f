#pragma once
#include "game/store/records/rooms.h"

namespace practice {
// The emperor's contest. A new one is announced some time after the last.
struct Contest {
    ContestRecord record;
    std::map<int64_t, ContestRole> roles;  // who has signed up
    RECORD(record, roles)
};
}  // namespace practice
