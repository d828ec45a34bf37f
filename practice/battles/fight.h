#pragma once
#include "game/store/records/GameMode.h"
#include "game/store/records/battles.h"
#include "game/store/records/nobody.h"
#include "practice/Army.h"
#include "practice/modes.h"

// A battle is computed when it begins. `Battle` has all that counts, `Outcome` all that the world takes over, and the
// same battle always ends the same way.
namespace practice {
// A lord, or the bandits, with the troops that he brings.
struct Party {
    int64_t uid = nobody;  // of bandits
    int64_t camp = 0;      // in the camp modes
    int position = 0;      // and the member's place there
    std::string uname;
    int level = 1, office = 1;
    Army army;                  // all his generals and equipment, for lieutenants count too
    std::vector<int> generals;  // who of them fight: the first six take the field, the others wait for a place
    int reserve = 0;            // a defender's soldiers in the city without a general
    int cheer = 0;              // morale that his generals have in this battle alone
};

struct Battle {
    int64_t id = 0;
    int mode = GameMode::NORMAL;
    int64_t startTs = 0;
    int acid = 0, dcid = 0;  // the cities: where the attack comes from, where it goes
    Party attacker;
    std::vector<Party> defenders;  // they take turns, then the reserve fights on; in a friend's challenge it's one lord
    int wall = 0;                  // its strength, in soldiers; mended after each battle
    uint32_t seed = 0;
};

struct TroopAfter {
    int gid = 0;
    int armynum = 0;  // soldiers that are left to him
    int dead = 0, wounded = 0;
    int morale = 0;
};

struct PartyAfter {
    std::vector<TroopAfter> troops;  // in the order of `Party::generals`
    int reserve = 0;                 // what is left of it
    int dead = 0, wounded = 0;       // of the troops and the reserve together
    int experience = 0;              // for the generals, item 41
};

struct Outcome {
    bool attackerWon = false;  // otherwise the city holds
    PartyAfter attacker;
    std::vector<PartyAfter> defenders;  // in the order of `Battle::defenders`
    int breach = 0;                     // what the wall has lost of its strength
    int seconds = 0;                    // that it lasts
    Json log;                           // what players watch
    BattleReportRecord report;
};

Outcome fight(const Battle& battle);

// The soldiers in a city of this type and hall level while nobody owns it. Their leader depends on the city.
Party bandits(int cityType, int hallLevel, int cid = 0);
}  // namespace practice
