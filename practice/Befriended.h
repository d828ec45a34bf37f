#pragma once
#include "game/store/records/friends.h"

namespace practice {
// Whom a player knows, as he sees them.
struct Befriended {
    std::vector<FriendRecord> pairs;   // his friends
    std::vector<FriendRecord> recent;  // who has asked or been asked, and with whom he has written
    std::vector<FriendRecord> barred;
    RECORD(pairs, recent, barred)
};
}  // namespace practice
