#include "Skill.h"

#include "game/store/formulas/abilities.h"
#include "game/store/formulas/awakening.h"
#include "practice/tables.h"

namespace practice {
namespace {
const CfgSkill& activeSkill(const GeneralRecord& general) {
    static const CfgSkill none{.cost = 99};
    const auto* kind = tables().cfg_general.find(general.gid);
    if (!kind) return none;
    const bool awake = kind->awakenId && completeMaps(general);
    const auto* row = awake ? tables().cfg_awaken_skill.find(kind->awakenId) : skillOf(*kind, tables());
    return row ? *row : none;
}
}  // namespace

// Players read what a skill does, so its effects are taken from that description.
Skill::Skill(const GeneralRecord& general) : row(&activeSkill(general)) {
    const auto says = [&](const char* words) { return contains(row->des, words); };
    stratagem = says("計策傷害");
    heals = says("恢復兵力");
    forAll = says("我方全體");
    forAnother = says("我方一隊");
    byChance = says("有機會");
    if (row->desRate.empty() || row->desRate.front().empty()) return;
    const auto& shares = row->desRate.front();
    share = shares[std::clamp(completeMaps(general), 1, int(shares.size())) - 1] / 100.0;
}

bool Skill::awakened() const { return row->id > 1000 && row->id <= 1200; }
}  // namespace practice
