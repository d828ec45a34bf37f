#include "GeneralAttrTable.h"

#include <cmath>

#include "abilities.h"
#include "awakening.h"
#include "corps.h"
#include "game/store/config/ConfigTactics.h"

namespace {
using Attr = Attr_Name;
using Attributes = GeneralAttrTable;

struct Stat {
    double Attributes::*value;
    int CfgGeneral::*base, CfgGeneral::*growth;
    int up, flat;  // the attributes that add to the growth and to the value
};
constexpr Stat stats[] = {
    {&Attributes::strength, &CfgGeneral::strength, &CfgGeneral::strength_up, Attr::YongWu_UP, Attr::YongWuZhi},
    {&Attributes::defence, &CfgGeneral::defence, &CfgGeneral::defence_up, Attr::TongYu_UP, Attr::TongYuZhi},
    {&Attributes::iq, &CfgGeneral::iq, &CfgGeneral::iq_up, Attr::ZhiMou_UP, Attr::ZhiMouZhi},
    {&Attributes::command, &CfgGeneral::command, &CfgGeneral::command_up, Attr::WeiWang_UP, Attr::WeiWangZhi},
};

// What should be a whole number may lie a hair below it.
double whole(double value) { return std::floor(value + 1e-6); }

Attributes getGeneralBaseAttr(const GeneralRecord& general, const CfgGeneral& kind) {
    Attributes all;
    for (const auto& stat : stats) {
        all.*stat.value = kind.*stat.base / 100.0;
        all[stat.up] = kind.*stat.growth / 100.0 * (1 + std::max(general.upAdd, 0) / 100.0);
    }
    return all;
}

void getGeneralEquipAttr(const GeneralRecord& general, const Household& household, const Tables& tables,
                         Attributes& all) {
    for (const auto& [id, piece] : household.equips)
        if (piece.ugid == general.gid)
            for (const auto& [attribute, value] : getEquipAttr(piece, tables)) all[attribute] += value;
}

// A star adds a fifth of all growth, and a talent.
void getGeneralAdvanceAttr(const GeneralRecord& general, const CfgGeneral& kind, const Tables& tables,
                           Attributes& all) {
    const auto share = [&](int growth) { return int64_t(general.star) * growth / 5 / 100.0; };
    const double strength = share(kind.strength_up), iq = share(kind.iq_up), command = share(kind.command_up);
    all[Attr::YongWu_UP] += strength;
    all[Attr::ZhiMou_UP] += iq;
    all[Attr::WeiWang_UP] += command;
    all[Attr::TongYu_UP] += kind.up / 500.0 * general.star - (strength + iq + command);
    const auto talents = talentsOf(kind, tables);
    for (int star = 0; star < std::min(general.star, int(talents.size())); ++star)
        if (talents[star]) all[talents[star]->type] += talents[star]->add / 100.0;
}

void addAwakenAttr(const GeneralRecord& general, const CfgGeneral& kind, const Tables& tables, Attributes& all) {
    if (!kind.awakenId) return;
    const auto lit = litNodes(general);
    for (int map = 0; map < int(lit.size()); ++map)
        for (int node = 1; node <= lit[map]; ++node)
            if (const auto* row = tables.cfg_awaken_attribute.find((map + 1) * 10000 + node);
                row && row->type != Attr::awakenedSkill)
                all[row->type] += row->value / 100.0;
}

void upAttrToBaseAttr(const GeneralRecord& general, Attributes& all) {
    for (const auto& stat : stats) {
        all.*stat.value += all[stat.up] * (double(general.level) - 1) + all[stat.flat];
        all[stat.flat] = all.*stat.value;
    }
}

void addSubordinateAttr(const GeneralRecord& lord, const Household& household, const Tables& tables, Attributes& all) {
    for (const auto& [gid, lieutenant] : household.generals) {
        if (lieutenant.lord != lord.gid) continue;
        const auto lent = getLieutenantAttr(lieutenant, lord.gid, household, tables);
        for (const int id : {Attr::WuLiGongJi1, Attr::WuliFangYu1, Attr::JiCeGongJi1, Attr::JiCeFangYu1})
            all[id] += lent[id];
        for (const auto& stat : stats) all.*stat.value += lent.*stat.value;
    }
}

void StrengthLimit(Attributes& all) {
    for (const auto& stat : stats) all.all_up += all[stat.up];
    all[Attr::DaiBingShangXianShu] = whole((all[Attr::DaiBingShangXianShu] + ConfigTactics::TROOPLIMIT * all.command) *
                                           (1 + all[Attr::DaiBingShangXian]));
}

void AttackAttr(Attributes& all) {
    const auto raise = [&](int id, double own, int share) {
        all[id] = whole((all[id] + whole(own)) * (1 + all[share]));
    };
    raise(Attr::WuLiGongJi1, all.strength * 3, Attr::WuLiGongJi);
    raise(Attr::WuliFangYu1, all.defence * 3, Attr::WuliFangYu);
    raise(Attr::JiCeGongJi1, all.iq * 3, Attr::JiCeGongJi);
    raise(Attr::JiCeFangYu1, all.iq, Attr::JiCeFangYu);
}
}  // namespace

double GeneralAttrTable::operator[](int id) const {
    const auto found = byId.find(id);
    return found == byId.end() ? 0 : found->second;
}

GeneralAttrTable getGeneralAllAttr(const GeneralRecord& general, const Household& household, const Tables& tables) {
    const auto* kind = tables.cfg_general.find(general.gid);
    if (!kind) return {};
    auto all = getGeneralBaseAttr(general, *kind);
    getGeneralEquipAttr(general, household, tables, all);
    getGeneralAdvanceAttr(general, *kind, tables, all);
    addAwakenAttr(general, *kind, tables, all);
    upAttrToBaseAttr(general, all);
    addSubordinateAttr(general, household, tables, all);
    StrengthLimit(all);
    AttackAttr(all);
    return all;
}

GeneralAttrTable getLieutenantAttr(const GeneralRecord& lieutenant, int lord, const Household& household,
                                   const Tables& tables) {
    const auto* kind = tables.cfg_general.find(lieutenant.gid);
    if (!kind) return {};
    auto his = getGeneralBaseAttr(lieutenant, *kind);
    getGeneralEquipAttr(lieutenant, household, tables, his);
    getGeneralAdvanceAttr(lieutenant, *kind, tables, his);

    const int fate = corps::suits(lieutenant.gid, lord, tables);
    const double percent = 5 + lieutenant.star * (2 + 0.5 * fate) + 2.5 * fate;
    Attributes lent;
    for (const int id : {Attr::WuLiGongJi1, Attr::WuliFangYu1, Attr::JiCeGongJi1, Attr::JiCeFangYu1})
        lent[id] = whole(his[id] * percent) / 100;
    upAttrToBaseAttr(lieutenant, his);
    for (const auto& stat : stats) lent.*stat.value = whole(his.*stat.value * percent) / 100;
    return lent;
}

std::map<int, double> getEquipAttr(const EquipRecord& piece, const Tables& tables) {
    std::map<int, double> all;
    const auto* kind = tables.cfg_equip.find(piece.equip);
    if (!kind) return all;
    all[kind->attr1] += (double(piece.level) * kind->attr1Add + kind->attr1Num) / 100.0;
    if (kind->attr2) all[kind->attr2] += (double(piece.level) * kind->attr2Add + kind->attr2Num) / 100.0;
    return all;
}
