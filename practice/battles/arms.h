#pragma once

namespace practice {
// Some of `cfg_armytype`.
struct ArmType {
    enum { catapults = 4, elephants = 6, shields, heavyCavalry = 16, crossbows, healers };
};

enum class ArmKind { infantry = 1, archers, cavalry, special };
ArmKind kindOf(int armytype);

// What an arm type is worth; dear ones are worth more.
struct Arm {
    double attack = 1, defence = 1;
    double critical = 0, dodge = 0;
    bool cunning = false;  // its ordinary blow is a stratagem
};
const Arm& armOf(int armytype);

// How much harder one hits the other, and the mark that players see: 1 stronger, 2 weaker, 3 both in a way.
struct Odds {
    double factor = 1;
    int mark = 0;
};
Odds oddsOf(int armytype, int other);
}  // namespace practice
