#include "Course.h"
#include "practice/tables.h"
#include "reward.h"

// What the world takes over from a battle.
namespace practice {
namespace {
// The part of the fallen who are only wounded, and will fight again.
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

bool Course::attackersWon() const { return fights(true) && !fights(false); }

// The wounded are a part of all who fell, counted together: no half of a soldier is lost between two troops.
PartyAfter Course::settle(const Party& party, size_t number, bool attacks, int reserveLost) const {
    const double recovers = woundedOf(party, attacks);
    const int morale = (attacks == attackersWon() ? 5 : -10) - party.cheer;
    PartyAfter after{.reserve = party.reserve - reserveLost};
    int fallen = 0;
    const auto fall = [&](int soldiers) {
        fallen += soldiers;
        const int hurt = int(fallen * recovers + 1e-6) - after.wounded;
        after.wounded += hurt;
        return hurt;
    };
    for (const auto& troop : troops) {
        if (troop.isWall() || troop.attacks != attacks || troop.party != number) continue;
        const int lost = troop.start - troop.soldiers, hurt = fall(lost);
        after.troops.push_back(
            {troop.general.gid, troop.soldiers, lost - hurt, hurt, std::clamp(troop.general.morale + morale, 0, 100)});
    }
    fall(reserveLost);
    after.dead = fallen - after.wounded;
    return after;
}

Outcome Course::outcome() const {
    Outcome result{.attackerWon = attackersWon(), .seconds = int(std::ceil(log.seconds()))};
    result.attacker = settle(battle.attacker, 0, true, 0);
    const int lost = troops[0].start - troops[0].soldiers;
    result.breach = std::min(lost, battle.wall);
    int fallenOnTheWall = lost - result.breach;
    for (size_t i = 0; i < battle.defenders.size(); ++i) {
        const int reserveLost = std::min(fallenOnTheWall, battle.defenders[i].reserve);
        fallenOnTheWall -= reserveLost;
        result.defenders.push_back(settle(battle.defenders[i], i, false, reserveLost));
    }
    result.log = log.text();
    reward(battle, result);
    return result;
}
}  // namespace practice
