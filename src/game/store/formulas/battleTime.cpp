#include "battleTime.h"

#include <algorithm>

namespace {
constexpr int lowestAwakened = 1001, highestAwakened = 1200;
constexpr double replacement = 0.4;

// How long a blow takes: usually, when morale is low, and when it is high with one target and with more.
struct Blow {
    double usual, low, one, more;
    double death = 0.1;
};
constexpr Blow walking{1.9, 0.85, 2.45, 2.95, 0}, spell{0.95, 0.85, 1.45, 1.95}, bolts{1.2, 0.9, 1.75, 2.45},
    arrows{1.6, 0.9, 2.15, 3.3};

double volleyTime(const std::vector<BattleTargetRecord>& targets, const BattleUnits& units, bool deathsAreTold) {
    enum { nobody, hit, killed };
    const auto shootAt = [&](const auto& line) {
        for (const int slot : line)
            for (const auto& target : targets)
                if (const auto unit = units.find(target.id); unit != units.end() && unit->second.pos == slot)
                    return isDie(target.hp, target.die, deathsAreTold) ? killed : hit;
        return nobody;
    };
    constexpr double times[3][3] = {{1, 1.85, 1.95}, {1.85, 2.7, 2.8}, {1.95, 2.7, 2.8}};
    return times[shootAt(wallLines[0])][shootAt(wallLines[1])];
}
}  // namespace

const CfgSkill* getSkillById(int id, const Tables& tables) {
    const bool awakened = id >= lowestAwakened && id <= highestAwakened;
    return (awakened ? tables.cfg_awaken_skill : tables.cfg_skill).find(id);
}

int getAtkSkill(int armytype) {
    switch (armytype) {
        case 2:
        case 9:
        case 14:
            return Ordinary::arrows;
        case 3:
        case 6:
        case 10:
        case 15:
        case 16:
            return Ordinary::charge;
        case 5:
        case 13:
        case 18:
            return Ordinary::lightning;
        case 4:
            return Ordinary::stones;
        case 17:
            return Ordinary::bolts;
        default:
            return Ordinary::blow;
    }
}

bool isOnSite(int armytype) {
    constexpr int shooting[] = {2, 4, 5, 9, 13, 14, 17, 18};
    return std::find(std::begin(shooting), std::end(shooting), armytype) != std::end(shooting);
}

double getTimeFly(const BattleOrder& order, const BattleUnits& units, bool deathsAreTold, const Tables& tables) {
    static const std::vector<BattleTargetRecord> nobody;
    const auto& actor = order.fight.atk;
    const auto& targets = order.fight.def ? *order.fight.def : nobody;
    const bool died = std::any_of(targets.begin(), targets.end(),
                                  [&](const auto& target) { return isDie(target.hp, target.die, deathsAreTold); }) ||
                      (actor && actor->die.value_or(0));
    const bool moved = !order.move.empty();
    const double moving = replacement * double(order.move.size());
    const double end = died || moved ? 0.1 : 0;
    if (!actor) return 0.7 + end + moving;

    const int morale = actor->morale.value_or(0);
    if (!order.fight.def) return (morale == BattleActorRecord::low ? 1.2 : 0.45) + 0.1 * died + 0.1 * moved + moving;
    if (actor->id == 0) return volleyTime(targets, units, deathsAreTold) + moving;

    const auto unit = units.find(actor->id);
    const int armytype = unit == units.end() ? 1 : unit->second.armytype;
    const int id = actor->skill ? actor->skill : getAtkSkill(armytype);
    const auto* skill = getSkillById(id, tables);
    const bool ordinary = id <= Ordinary::last && id != Ordinary::volley;
    const bool walks = skill && skill->distance == 1 && !isOnSite(armytype);
    if (!ordinary) return walks ? 3.45 + moving : 2.4 + end + moving;

    const auto& blow = walks ? walking : id == Ordinary::lightning ? spell : id == Ordinary::bolts ? bolts : arrows;
    const double time = morale == BattleActorRecord::low    ? blow.low
                        : morale != BattleActorRecord::high ? blow.usual
                        : targets.size() == 1               ? blow.one
                                                            : blow.more;
    return time + blow.death * died + moving;
}
