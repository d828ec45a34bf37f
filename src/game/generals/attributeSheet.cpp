#include "attributeSheet.h"

#include "core/UICommon.h"
#include "core/palette.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/abilities.h"
#include "game/store/formulas/awakening.h"
#include "game/store/formulas/growth.h"

namespace {
constexpr Color heading = palette("wine"), words = palette("ink"), value = palette("moss"), asleep = palette("umber");

void add(RteList& sheet, const std::string& text, Color color = words) { sheet.push_back({text, 18, color}); }
void addHeading(RteList& sheet, const std::string& text) { sheet.push_back({text + "\n", 23, heading}); }

void addTalents(RteList& sheet, const CfgGeneral& kind, int stars) {
    for (int star = 1; star <= growth::mostStars; ++star) {
        const bool sleeps = star > stars;
        add(sheet, talentOf(kind, star) + "\n", sleeps ? asleep : words);
        if (sleeps) add(sheet, TEXT("(進階至{1}星後啟動)", star) + "\n", asleep);
    }
}

// The skill that he awakens to, as strong as his complete maps make it.
void addAwakening(RteList& sheet, const CfgGeneral& kind, const GeneralRecord& general) {
    const auto* skill = the<ConfigData>().data.cfg_awaken_skill.find(kind.awakenId);
    if (!skill) return;
    const int complete = completeMaps(general);
    add(sheet, skill->name + TEXT("："), heading);
    add(sheet, fill(skill->des, {textForm(rateOf(*skill, complete))}) + "\n", complete ? words : asleep);
    if (!complete) add(sheet, TEXT("(覺醒後開啟)") + "\n", asleep);
}

void addAttributes(RteList& sheet, const GeneralAttrTable& worth) {
    using Attr = Attr_Name;
    // Attack and defence first, then what only some have.
    std::vector<int> order = {Attr::WuLiGongJi1, Attr::WuliFangYu1, Attr::JiCeGongJi1, Attr::JiCeFangYu1};
    for (const auto& [id, attribute] : the<ConfigData>().data.cfg_attribute)
        if ((id >= Attr::DaiBingShangXian && id <= Attr::QuanJianMian) || id == Attr::ShuangGong ||
            id > Attr::JiCeFangYu1)
            order.push_back(id);
    for (const int id : order)
        if (const auto* attribute = the<ConfigData>().data.cfg_attribute.find(id); attribute && worth[id] > 0) {
            add(sheet, attribute->des + "  ");
            add(sheet, amountOf(id, worth[id]) + "\n", value);
        }
}
}  // namespace

std::string talentOf(const CfgGeneral& kind, int star) {
    const auto& data = the<ConfigData>().data;
    const auto* talent = talentsOf(kind, data)[size_t(star - 1)];
    const auto* attribute = talent ? data.cfg_attribute.find(talent->type) : nullptr;
    if (!attribute) return {};
    return talent->name + TEXT("：") + attribute->des + " +" + amountOf(talent->type, talent->add / 100.0);
}

void drawSheet(const Ui& ui, const GeneralRecord& general) {
    const auto* kind = the<ConfigData>().data.cfg_general.find(general.gid);
    if (!kind) return;
    RteList sheet;
    addHeading(sheet, TEXT("天賦"));
    addTalents(sheet, *kind, general.star);
    addAwakening(sheet, *kind, general);
    addHeading(sheet, TEXT("屬性"));
    addAttributes(sheet, getGeneralAllAttr(general));
    ui.label("Text_Gerenalname").setText(kind->name);
    UICommon::addrteToScv(ui.scroll("scv_attr"), sheet);
}
