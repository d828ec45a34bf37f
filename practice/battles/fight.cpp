#include "fight.h"

#include "Course.h"
#include "practice/tables.h"
#include "tables/CityType.h"

namespace practice {
Outcome fight(const Battle& battle) {
    Course course(battle);
    course.run();
    return course.outcome();
}

Party bandits(int cityType, int hallLevel, int cid) {
    Party party;
    const auto* army = tables().cfg_army.find(rowAtLevel(cityType, hallLevel));
    if (!army) return party;
    const int leader = army->generals[size_t(cid) % army->generals.size()];
    party.level = army->generalLevel;
    party.generals = {leader};
    party.army.generals.add({.gid = leader,
                             .uid = nobody,
                             .level = army->generalLevel,
                             .armynum = army->armynum,
                             .armytype = army->armytype,
                             .morale = 40});
    return party;
}
}  // namespace practice
