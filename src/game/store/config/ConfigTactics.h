#pragma once
#include <string>
#include <vector>

#include "engine/geometry.h"

// What the rules of marches, troops and tactic cards share.
class ConfigTactics {
public:
    // The tactics: copper, food, reserve, a march, a building, the hall, morale, the wounded. Their cards are the
    // items 101 to 108.
    static constexpr int CYGG = 1, WGFD = 2, ZBMM = 3, XJJS = 4, NGQJ = 5, LBZS = 6, SQGW = 7, MSHC = 8;

    static constexpr int TROOPLIMIT = 16;  // soldiers that a general leads for each point of command

    // Where the soldiers of a troop stand, from its middle; formations 1 to 6.
    static const std::vector<Vec>& ArmyTeamFormat(int formation);
    static const std::string& ArmModel(int model);  // the figure of soldiers 1 to 18
};
