#include "UserAttribute.h"

#include "Bag.h"
#include "Generals.h"
#include "RoleState.h"
#include "config/ConfigData.h"
#include "core/palette.h"

namespace {
constexpr int percentage = 2;
constexpr Color better{0, 255, 0}, worse = palette("red");

const CfgAttribute& attributeOf(int id) {
    static const CfgAttribute unnamed;
    const auto* row = the<ConfigData>().data.cfg_attribute.find(id);
    return row ? *row : unnamed;
}

Household householdOf(int64_t uid) {
    static const GeneralTable nobody;
    static const EquipTable nothing;
    const auto* generals = the<Generals>().generalsOf(uid);
    return {generals ? *generals : nobody, uid == the<RoleState>().uinfo.uid ? the<Bag>().equips : nothing};
}
}  // namespace

GeneralAttrTable getGeneralAllAttr(const GeneralRecord& general) {
    return getGeneralAllAttr(general, householdOf(general.uid), the<ConfigData>().data);
}

GeneralAttrTable getLieutenantAttr(const GeneralRecord& lieutenant) {
    return getLieutenantAttr(lieutenant, lieutenant.lord, householdOf(lieutenant.uid), the<ConfigData>().data);
}

int mostSoldiers(const GeneralRecord& general) {
    return fit<int>(getGeneralAllAttr(general)[Attr_Name::DaiBingShangXianShu]);
}

int qualityOf(int gid) {
    const auto* row = the<ConfigData>().data.cfg_general.find(gid);
    return row ? row->quality : 0;
}

std::string amountOf(int attribute, double amount) {
    return attributeOf(attribute).type == percentage ? textForm(amount * 100) + "%" : textForm(amount);
}

std::string gainOf(const std::string& attribute, const std::string& amount) {
    return TEXT("{1}+{2}", attribute, amount);
}

std::map<int, double> getEquipAttr(const EquipRecord& piece) { return getEquipAttr(piece, the<ConfigData>().data); }

RteList compareEquipAttr(const EquipRecord* piece, const EquipRecord* before) {
    std::map<int, double> changes;
    if (piece)
        for (const auto& [id, value] : getEquipAttr(*piece)) changes[id] += value;
    if (before)
        for (const auto& [id, value] : getEquipAttr(*before)) changes[id] -= value;

    RteList runs;
    for (const auto& [id, change] : changes) {
        const double difference = double(toint(change * 100)) / 100;
        if (!difference) continue;
        const auto &name = attributeOf(id).name, amount = amountOf(id, difference);
        if (difference > 0)
            runs.push_back({gainOf(name, amount), 24, better});
        else
            runs.push_back({name + amount, 24, worse});
    }
    return runs;
}

std::string ComboGeneral(const CfgCombo& combo) {
    std::string names;
    for (const int gid : {combo.general1, combo.general2, combo.general3})
        if (const auto* general = the<ConfigData>().data.cfg_general.find(gid))
            names += (names.empty() ? "" : TEXT("、")) + general->name;
    return names;
}

std::string ComboAttr(const CfgCombo& combo) {
    const auto& attribute = attributeOf(combo.type);
    const bool isShare = attribute.type == percentage;
    return gainOf(attribute.des, isShare ? textForm(combo.add) + "%" : textForm(combo.add / 100.0));
}

std::string getComboDes(const CfgCombo& combo) {
    return TEXT("{1}同時上場，{2}", ComboGeneral(combo), ComboAttr(combo));
}
