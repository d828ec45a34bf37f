#pragma once
#include <map>

#include "Skill.h"
#include "arms.h"
#include "fight.h"
#include "game/store/formulas/GeneralAttrTable.h"

namespace practice {
struct Treasure {
    enum { stones = 401, bolts, stakes, oil, mirror, drum, balm, rope };
};

// What lies on a troop for a while. The ids of `cfg_buff`.
struct Buff {
    enum Kind { attack = 1, defence, wisdom, burn, chaos, poison, broken, shield, heal, seal, fear, swift };
    Kind kind = attack;
    int rounds = 0;
    double strength = 1;
};

// A general and his soldiers on the field, or the wall and those who stand on it.
class Troop {
public:
    Troop(int id, const Party& party, size_t number, const GeneralRecord& general, bool attacks);
    Troop(int wall, int reserve, int lordLevel);  // the wall

    int id = 0;
    bool attacks = false;  // on which side it stands
    size_t party = 0;      // its lord's number among the defenders
    GeneralRecord general;
    Arm arm;
    Skill skill;
    GeneralAttrTable attributes;
    std::map<int, double> combos;  // what they add

    int slot = 0;  // on the field, 1 to 6; 0 waits
    int start = 0, soldiers = 0;
    int rage = 0;
    bool hasSpared = false;     // its last skill struck nobody: it owes the enemy a blow
    std::map<int, Buff> buffs;  // by what players know them as: the buff, or an awakened skill

    bool isWall() const { return id == 0; }
    bool alive() const { return soldiers > 0; }
    bool onField() const { return alive() && slot > 0; }
    bool has(Buff::Kind kind) const { return strengthOf(kind) > 0; }
    double strengthOf(Buff::Kind kind) const;  // 0 without it

    double operator[](int attribute) const;
    double attack(bool stratagem) const;  // what it has to strike with, and to withstand
    double defence(bool stratagem) const;
    double dealt(bool stratagem) const;  // what is left of the damage that it does, and that it takes
    double taken(bool stratagem) const;

    bool uses(int treasure);  // once in a battle, if he carries it
    void gainRage(int points) { rage = std::clamp(rage + points, 0, 3); }
    void put(int type, const Buff& buff);
    void passRound();  // fire, poison, healing; what has lasted long enough ends

private:
    bool used = false;
};
}  // namespace practice
