#pragma once
#include "game/store/records/battleLog.h"
#include "tables/Tables.h"

// What a replay and the server's clock have to agree on.

// What needs no rage, by its id in `cfg_skill`: the blows of the arm types, and the volley from the wall.
struct Ordinary {
    enum { blow = 1, arrows, charge, lightning, stones, volley, bolts, last = bolts };
};

const CfgSkill* getSkillById(int id, const Tables& tables);  // awakened skills are in a table of their own
int getAtkSkill(int armytype);
bool isOnSite(int armytype);  // whether it strikes from where it stands

// The wall shoots at these places, line by line.
constexpr int wallLines[2][3] = {{2, 1, 3}, {5, 4, 6}};

// Whether a unit is dead, as a log with or without `updateType` tells it.
constexpr bool isDie(int soldiers, int die, bool told) { return told ? die == 1 : soldiers == 0; }

// The seconds that an order takes to show. The units are as they stand before it.
using BattleUnits = std::map<int, BattleUnitRecord>;
double getTimeFly(const BattleOrder& order, const BattleUnits& units, bool deathsAreTold, const Tables& tables);
