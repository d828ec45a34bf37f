#pragma once
#include "game/store/records/battles.h"
#include "game/store/records/nobody.h"
#include "practice/RoomMap.h"
#include "practice/battles/fight.h"

namespace practice {
// What a side has once the battle is over.
struct SideAfter {
    int64_t uid = nobody;
    struct Troop {
        int gid = 0, armynum = 0, morale = 0;
        RECORD(gid, armynum, morale)
    };
    std::vector<Troop> troops;
    int soldiers = 0;     // before
    int reserveLost = 0;  // soldiers
    int dead = 0, wounded = 0;
    int experience = 0;
    RECORD(uid, troops, soldiers, reserveLost, dead, wounded, experience)
};

// A battle is decided when it begins; nobody in it can leave before its end, when the world learns what came of it.
struct Siege {
    int64_t id = 0, march = 0;
    int cid = 0;
    int64_t startTs = 0, endTs = 0;
    bool attackerWon = false;
    SideAfter attacker;
    std::vector<SideAfter> defenders;
    BattleReportRecord report;
    RECORD(id, march, cid, startTs, endTs, attackerWon, attacker, defenders, report)
};

struct Sieges {
    std::map<int, Siege> cities;
    RECORD(cities)
};

Party banditsIn(Room& room, const RoomCityRecord& city);  // who hold it while nobody owns it
void besiege(Room& room, const MarchRecord& march);
int64_t siegeEnd(Room& room, int cid);
void beginWatched(Room& room, int64_t battle);  // now, if it was waiting for a watcher
void endSieges(Room& room);                     // whose time has come
}  // namespace practice
