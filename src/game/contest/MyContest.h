#pragma once
#include <map>

#include "game/store/records/ContestRole.h"
#include "game/store/records/rooms.h"

// The emperor's contest as the player has found it, and his place in it. The contest's status, the lords' board and
// their halls share it.
struct MyContest {
    ContestRecord contest;
    ContestRole role;
    bool signedUp = false;
    bool placed = false;               // he is a lord or a hero, even if without a seat yet
    std::map<int64_t, int> followers;  // how many each camp has

    enum Stage {
        onlooker,     // lords and heroes find each other without him
        gathering,    // with him
        notSelected,  // the battle is ahead, and he won't take part
        leftOut,      // he has found no lord, or hasn't signed up at all
        inCamp,       // he waits for the battle
        fighting,     // he has a place in it
        watching,     // he can only look on
    };
    Stage stage(int64_t now) const;
    bool isLord() const { return role.position == 1; }

    void take(const ContestRecord& contest, const Json& role);
    void follow(int64_t camp);  // 0: nobody any more
};

struct SignedUp {};
struct FollowersChanged {};
