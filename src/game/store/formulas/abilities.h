#pragma once
#include <array>

#include "tables/Tables.h"

// What he does in battle until he awakens.
inline const CfgSkill* skillOf(const CfgGeneral& kind, const Tables& tables) {
    return tables.cfg_skill.find(kind.skillid < 0 ? kind.scheme : kind.skillid);
}

// What each star adds: a row of `cfg_gadvance`, or nullptr.
inline std::array<const CfgGadvance*, 5> talentsOf(const CfgGeneral& kind, const Tables& tables) {
    const auto row = [&](int id) { return tables.cfg_gadvance.find(id); };
    return {row(kind.skill1), row(kind.skill2), row(kind.skill3), row(kind.skill4), row(kind.skill5)};
}
