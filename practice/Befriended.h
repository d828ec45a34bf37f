#pragma once
#include "game/store/records/friends.h"

namespace practice {
// A player's friends, recent contacts and black list, as he sees them.
struct Befriended {
    std::vector<FriendRecord> pairs;   // his friends
    std::vector<FriendRecord> recent;  // who has asked or been asked, and with whom he has written
    std::vector<FriendRecord> barred;
    bool hasCompanion = false;  // whether he was given his first friend, who may be gone by now
    RECORD(pairs, recent, barred, hasCompanion)
};
}  // namespace practice
