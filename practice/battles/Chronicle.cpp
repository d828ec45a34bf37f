#include "Chronicle.h"

#include "game/store/formulas/awakening.h"
#include "practice/tables.h"

namespace practice {
namespace {
std::set<int> typesOf(const Troop& troop) {
    std::set<int> types;
    for (const auto& [type, buff] : troop.buffs) types.insert(type);
    return types;
}

Json withoutNulls(Json json) {
    if (json.is_object()) std::erase_if(json.items(), [](const auto& field) { return field.second.is_null(); });
    for (auto& item : json)
        if (item.is_structured()) item = withoutNulls(std::move(item));
    return json;
}
}  // namespace

// A challenge among friends keeps to the older form: deaths and the ends of buffs follow from the rest.
Chronicle::Chronicle(int mode) : mode(mode) { log.updateType = mode != GameMode::CHALLENGE; }

void Chronicle::introduce(const Troop& troop) {
    const auto& general = troop.general;
    const BattleUnitRecord unit{troop.id,         general.gid,   troop.slot, troop.soldiers,
                                general.armytype, general.level, troop.rage, completeMaps(general)};
    units[troop.id] = unit;
    if (!troop.isWall()) (troop.attacks ? log.generalInfo.atk : log.generalInfo.def).push_back(unit);
}

void Chronicle::write(const BattleOrder& order) {
    time += getTimeFly(order, units, log.updateType, tables()) + 0.05;
    for (const auto& move : order.move) units[move.id].pos = move.pos;
    log.roundInfo.back().push_back(order);
}

bool Chronicle::isNews(const Troop& troop) const {
    const auto shown = buffs.find(troop.id);
    return units.at(troop.id).armynum != troop.soldiers ||
           (troop.alive() && typesOf(troop) != (shown == buffs.end() ? std::set<int>() : shown->second));
}

BattleTargetRecord Chronicle::tell(const Troop& troop) {
    units[troop.id].armynum = troop.soldiers;
    return {.id = troop.id,
            .hp = troop.soldiers,
            .die = !troop.alive(),
            .anger = troop.rage,
            .buff = troop.alive() ? buffChanges(troop) : std::nullopt};
}

std::optional<OneOrMore<BuffRecord>> Chronicle::buffChanges(const Troop& troop) {
    const auto now = typesOf(troop);
    const auto before = std::exchange(buffs[troop.id], now);
    if (now == before) return {};
    OneOrMore<BuffRecord> changes;
    for (const int type : before)
        if (log.updateType && !now.contains(type)) changes.push_back({type, 0});
    for (const int type : now)
        if (!log.updateType || !before.contains(type)) changes.push_back({type, 1});  // the older form clears all first
    return changes;
}

std::optional<OneOrMore<BuffRecord>> Chronicle::tellEnded(const Troop& troop) {
    const auto now = typesOf(troop);
    const auto& shown = buffs[troop.id];
    const bool onlyEnded = std::includes(shown.begin(), shown.end(), now.begin(), now.end());
    if (!log.updateType || !onlyEnded || units[troop.id].armynum != troop.soldiers) return {};
    return buffChanges(troop);
}

// Missing values are left out: that has a meaning. Outside the camp modes the one defender is an object, not a list.
Json Chronicle::text() const {
    auto json = withoutNulls(log);
    auto& defenders = json["roleInfo"]["def"];
    if (!hasCamps(mode)) defenders = Json(defenders.front());
    return json;
}
}  // namespace practice
