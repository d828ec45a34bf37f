#pragma once
#include <map>

#include "core/modules.h"
#include "game/store/records/ContestRecord.h"
#include "game/store/records/ContestRole.h"
#include "game/store/records/contest.h"

// The emperor's contest as the player has found it, and his place in it. The contest's status, the lords' board and
// their halls share it.
struct MyContest {
    ContestRecord contest;
    ContestRole role;
    int64_t foundTs = 0, lookedTs = 0;  // and when the game has last looked whether it is still so
    bool signedUp = false;
    bool placed = false;               // he is a lord or a hero, even if without a seat yet
    std::vector<MateRecord> mates;     // his camp, by their order
    std::vector<LordRecord> lords;     // his own first
    std::map<int64_t, int> followers;  // how many each camp has
    int64_t hall = 0;                  // the camp of the lord whose heroes he looks at
    std::vector<HeroRecord> heroes;    // accepted ones first, then as they came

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
    bool isOutdated(int64_t now) const;  // a stage has ended since it was found, and the server has settled the next
    bool isLord() const { return role.position == 1; }
    LordRecord* lordOf(int64_t camp);

    void take(const ContestRecord& contest, const Json& role);
    void takeRole(const Json& role);
    void takeMates(const Json& reply);                 // "Emperor@getMyCampRole"
    void takeLords(const Json& reply);                 // "Emperor@getSeignior"
    void takeFollowers(const Json& reply);             // "Emperor@getEnlistNum"
    void takeHeroes(int64_t camp, const Json& reply);  // "Emperor@getEnlist"

    void follow(int64_t camp);                     // 0: nobody any more
    void setAccepted(int64_t uid, bool accepted);  // he keeps his place until the hall is entered again
};

struct SignedUp {};
struct HallsChanged {};  // a hero has come or gone, or was accepted or let go
