#pragma once
#include "tables/Tables.h"

// The arm types that a general may lead.
inline std::vector<int> armsOf(int gid, const Tables& tables) {
    std::vector<int> arms;
    if (const auto* row = tables.cfg_general_armytype.find(gid))
        for (const int type : {row->armytype1, row->armytype2, row->armytype3, row->armytype4, row->armytype5})
            if (type) arms.push_back(type);
    return arms;
}
