#include "Troop.h"

#include "practice/tables.h"

namespace practice {
using Attr = Attr_Name;

Troop::Troop(int id, const Party& party, size_t number, const GeneralRecord& general, bool attacks)
    : id(id),
      attacks(attacks),
      party(number),
      general(general),
      arm(armOf(general.armytype)),
      skill(general),
      attributes(getGeneralAllAttr(general, {party.army.generals, party.army.equips}, tables())),
      start(std::max(general.armynum, 0)),
      soldiers(start) {
    gainRage(int(attributes[Attr::NuQi]) + uses(Treasure::drum));
}

// Everybody in the city fights from the wall, and a higher wall adds to their attack and defence.
Troop::Troop(int wall, int reserve, int lordLevel)
    : general{.armytype = 2}, arm(armOf(2)), skill(general), start(wall + reserve), soldiers(start) {
    const double strength = 150 + 10 * lordLevel + wall / 20.;
    for (const int id : {Attr::WuLiGongJi1, Attr::WuliFangYu1, Attr::JiCeFangYu1}) attributes[id] = strength;
}

double Troop::strengthOf(Buff::Kind kind) const {
    double strongest = 0;
    for (const auto& [type, buff] : buffs)
        if (buff.kind == kind) strongest = std::max(strongest, buff.strength);
    return strongest;
}

double Troop::operator[](int attribute) const {
    const auto found = combos.find(attribute);
    return attributes[attribute] + (found == combos.end() ? 0 : found->second);
}

double Troop::attack(bool stratagem) const {
    const auto& own = *this;
    const auto [value, share] =
        stratagem ? std::pair(Attr::JiCeGongJi1, Attr::JiCeGongJi) : std::pair(Attr::WuLiGongJi1, Attr::WuLiGongJi);
    const auto combo = combos.find(share);  // the general's own share is already in the value
    return own[value] * arm.attack * (1 + own[Attr::ShuangGong] + (combo == combos.end() ? 0 : combo->second));
}

double Troop::defence(bool stratagem) const {
    const auto& own = *this;
    constexpr double intelligenceAlone = 3;  // it counts once where the others count three times
    const double value = stratagem && !isWall() ? own[Attr::JiCeFangYu1] * intelligenceAlone
                         : stratagem            ? own[Attr::JiCeFangYu1]
                                                : own[Attr::WuliFangYu1];
    const auto combo = combos.find(stratagem ? Attr::JiCeFangYu : Attr::WuliFangYu);
    return value * arm.defence * (1 + own[Attr::ShuangFang] + (combo == combos.end() ? 0 : combo->second));
}

double Troop::dealt(bool stratagem) const {
    const auto& own = *this;
    const double more = own[stratagem ? Attr::JiCeShangHai : Attr::WuLiShanghai] + own[Attr::QuanShangHai] +
                        0.2 * strengthOf(stratagem ? Buff::wisdom : Buff::attack) - 0.2 * strengthOf(Buff::fear);
    return std::max(1 + more, 0.2);
}

double Troop::taken(bool stratagem) const {
    const auto& own = *this;
    const double less = own[stratagem ? Attr::JiCeJianMian : Attr::WuLiJianMian] + own[Attr::QuanJianMian] +
                        0.25 * strengthOf(Buff::shield) +
                        (stratagem ? 0 : 0.2 * (strengthOf(Buff::defence) - strengthOf(Buff::broken)));
    return std::max(1 - less, 0.2);
}

bool Troop::uses(int treasure) { return general.ware == treasure && !std::exchange(used, true); }

void Troop::put(int type, const Buff& buff) {
    if (!isWall() && alive()) buffs[type] = buff;
}

void Troop::passRound() {
    const int portion = std::max(start / 20, 1);
    if (has(Buff::burn)) soldiers -= portion;
    if (has(Buff::poison))
        soldiers -= portion;
    else if (has(Buff::heal) && alive())
        soldiers = std::min(soldiers + portion, start);
    soldiers = std::max(soldiers, 0);
    for (auto& [type, buff] : buffs) --buff.rounds;
    std::erase_if(buffs, [](const auto& entry) { return entry.second.rounds <= 0; });
}
}  // namespace practice
