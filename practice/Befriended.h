#pragma once
#include "game/store/records/friends.h"

namespace practice {
// Whom a player knows.
struct Befriended {
    std::vector<FriendRecord> pairs;
    RECORD(pairs)
};
}  // namespace practice
