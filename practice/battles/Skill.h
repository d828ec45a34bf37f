#pragma once
#include "game/store/records/generals.h"
#include "tables/battles.h"

namespace practice {
// What a general can do once he has the rage for it.
struct Skill {
    explicit Skill(const GeneralRecord& general);

    const CfgSkill* row;
    double share = 0;  // of an ordinary blow; of his intelligence if it heals
    bool stratagem = false, heals = false;
    bool forAll = false, forAnother = false;  // whom it heals and strengthens; otherwise himself
    bool byChance = false;                    // whether the enemy may be spared its after-effect

    bool awakened() const;
};
}  // namespace practice
