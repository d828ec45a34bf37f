#include "Course.h"
#include "practice/tables.h"
#include "reward.h"

// What the world takes over from a battle.
namespace practice {
namespace {
// Of those who fell, this part will fight again.
double woundedOf(const Party& party, bool attacks) {
    double share = 0;
    if (const auto* office = tables().cfg_office.find(party.office))
        share = (attacks ? office->atkHurtArmy : office->defHurtArmy) / 100.0;
    bool healed = false;
    for (const int gid : party.generals)
        if (const auto* general = party.army.generals.find(gid)) {
            if (general->ware == Treasure::balm) share += 0.05;
            healed |= general->armytype == ArmType::healers && general->armynum > 0;
        }
    return std::min(share + 0.1 * healed, 0.9);
}
}  // namespace

Outcome Course::outcome() const {
    Outcome result{.attackerWon = fights(true) && !fights(false), .seconds = int(std::ceil(log.seconds()))};

    const auto settle = [&](const Party& party, size_t number, bool attacks, int reserveLost) {
        PartyAfter after{.reserve = party.reserve - reserveLost};
        const double recovers = woundedOf(party, attacks);
        int fallen = 0, wounded = 0;
        const auto fall = [&](int soldiers) {
            fallen += soldiers;
            const int more = int(fallen * recovers + 1e-6) - wounded;
            wounded += more;
            return more;
        };
        for (const auto& troop : troops) {
            if (troop.isWall() || troop.attacks != attacks || troop.party != number) continue;
            const int lost = troop.start - troop.soldiers, hurt = fall(lost);
            const int morale = troop.general.morale + (attacks == result.attackerWon ? 5 : -10);
            after.troops.push_back({troop.general.gid, troop.soldiers, lost - hurt, hurt, std::clamp(morale, 0, 100)});
        }
        fall(reserveLost);
        after.wounded = wounded;
        after.dead = fallen - wounded;
        return after;
    };

    int fallenOnTheWall = std::max(troops[0].start - troops[0].soldiers - battle.wall, 0);
    result.attacker = settle(battle.attacker, 0, true, 0);
    for (size_t i = 0; i < battle.defenders.size(); ++i) {
        const int lost = std::min(fallenOnTheWall, battle.defenders[i].reserve);
        fallenOnTheWall -= lost;
        result.defenders.push_back(settle(battle.defenders[i], i, false, lost));
    }
    result.log = log.text();
    reward(battle, result);
    return result;
}
}  // namespace practice
