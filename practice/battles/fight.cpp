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

Party bandits(int cityType, int hallLevel) {
    Party party;
    const auto* army = tables().cfg_army.find(rowAtLevel(cityType, hallLevel));
    if (!army) return party;
    party.level = army->generalLevel;
    party.generals = {army->general};
    party.army.generals.add({.gid = army->general,
                             .uid = nobody,
                             .level = army->generalLevel,
                             .armynum = army->armynum,
                             .armytype = army->armytype,
                             .morale = 40});
    return party;
}
}  // namespace practice
