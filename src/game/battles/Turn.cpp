#include "Turn.h"

#include <algorithm>

#include "core/modules.h"
#include "game/store/config/ConfigData.h"

namespace {
const std::vector<BattleTargetRecord> nobody;

const CfgSkill* skillOf(const BattleActorRecord* actor, const Field& field) {
    const auto& tables = the<ConfigData>().data;
    if (!actor) return nullptr;
    if (actor->id == 0) return getSkillById(Ordinary::volley, tables);
    if (actor->skill) return getSkillById(actor->skill, tables);
    const auto unit = field.units.find(actor->id);
    return getSkillById(unit == field.units.end() ? int(Ordinary::blow) : getAtkSkill(unit->second.armytype), tables);
}
}  // namespace

Turn::Turn(Field& field, const BattleOrder& order)
    : field(field),
      order(order),
      actor(order.fight.atk ? &*order.fight.atk : nullptr),
      targets(order.fight.def ? *order.fight.def : nobody),
      army(actor ? field.army(actor->id) : nullptr),
      skill(skillOf(actor, field)) {}

bool Turn::isOrdinary() const { return skill && skill->id <= Ordinary::last && !isVolley(); }
bool Turn::isVolley() const { return skill && skill->id == Ordinary::volley; }

bool Turn::strikes() const { return !isOrdinary() || strike <= 1 || !struck().empty(); }

bool Turn::strikesTwice() const {
    const auto isSecond = [](const BattleTargetRecord& target) { return target.sequence > 1; };
    return isOrdinary() && morale() == BattleActorRecord::high && std::ranges::any_of(targets, isSecond);
}

// With high morale the log tells which of two strikes hits whom; the wall shoots at one line after the other.
Turn::Targets Turn::struck() const {
    Targets all;
    if (isVolley()) {
        for (const int slot : wallLines[strike > 1])
            for (const auto& target : targets)
                if (const auto unit = field.units.find(target.id);
                    unit != field.units.end() && unit->second.pos == slot)
                    all.push_back(&target);
        return all;
    }
    const bool twice = isOrdinary() && morale() == BattleActorRecord::high;
    for (const auto& target : targets)
        if (!isOrdinary() || (twice ? (target.sequence > 1) == (strike > 1) : strike <= 1)) all.push_back(&target);
    return all;
}

Turn::Targets Turn::struckEnemies() const {
    auto all = struck();
    std::erase_if(all, [this](const auto* target) {
        const auto* hit = field.army(target->id);
        return !hit || (army && hit->attacks == army->attacks);
    });
    return all;
}

void Turn::later(double seconds, std::function<void()> step) {
    seconds > 0 ? steps.push_back({milliseconds(seconds), std::move(step)}) : step();
}

void Turn::advance(int milliseconds) {
    for (size_t i = 0; i < steps.size(); ++i)
        if (steps[i].due > 0 && (steps[i].due -= milliseconds) <= 0) steps[i].act();
}
