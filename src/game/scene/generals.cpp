#include "generals.h"

#include "core/pictures.h"
#include "core/text.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/words/names.h"
#include "portraits.h"

namespace {
std::string sheet(int number) { return "icon_" + std::to_string(number) + ".png"; }

void drawStar(const Ui& card, int stars, bool awakened) {
    for (int i = 1; i <= 5; ++i) {
        auto& star = card.image("img_star" + std::to_string(i));
        star.setVisible(i <= stars);
        star.setPicture(sheet(awakened ? 1173 : 1026));
    }
}

// A lord and his lieutenants bear his name.
std::string corps(const GeneralRecord& general) {
    const int lord = general.lord ? general.lord : general.gid;
    if (general.uid != the<RoleState>().uinfo.uid || (!general.lord && the<Generals>().affiliation(lord).empty()))
        return {};
    const auto* row = the<ConfigData>().data.cfg_general.find(lord);
    return row ? TEXT("<{1}軍團>", row->name) : "";
}
}  // namespace

void drawGeneral(const Ui& card, const GeneralRecord& general) {
    constexpr int forces = 1006, noForce = 5;
    static const CfgGeneral unknown{.force = noForce};  // missing from the tables: his card stays empty
    const auto* known = the<ConfigData>().data.cfg_general.find(general.gid);
    const auto& row = known ? *known : unknown;
    const auto pictures = picturesOf(general);
    card.image("img_back").setPicture(pictures.back);
    card.image("img_general").setPicture(pictures.portrait);
    card.image("img_generalqua").setPicture(pictures.frame);
    card.image("img_force").setPicture(row.force == noForce ? "" : sheet(forces + row.force));
    card.label("Text_name").setText(formatN(row.name));
    card.label("Text_name").setTextColor(ConfigColor::ofGeneralOnDark(row.quality));
    card.label("Text_Lv").setText(std::to_string(general.level));
    card.label("Text_corps").setText(corps(general));
    drawStar(card, general.star, general.showMe == 1);
}

void drawDuty(const Ui& card, const GeneralRecord& general) {
    constexpr int serves = 1094, marches = 1028, holdsCity = 1027, waits = 1063;
    card["img_doing"].show();
    card.image("img_doing")
        .setPicture(sheet(general.lord     ? serves
                          : general.teamid ? marches
                          : general.cid    ? holdsCity
                                           : waits));
    const bool holds = !general.lord && !general.teamid && the<Cities>().citysInfo.find(general.cid);
    card.label("Text_city").setText(holds ? cityName(general.cid) : "");
}

void drawTroops(const Ui& card, int soldiers, int atMost) {
    constexpr float aboveThem = 74;
    card["pnl_troops"].show();
    card["Text_corps"].setY(aboveThem);
    card.bar("bar_troops").setPercent(atMost ? 100.f * float(soldiers) / float(atMost) : 0);
    card.label("Text_troops").setText(std::to_string(soldiers) + "/" + std::to_string(atMost));
}

void drawArmSign(const Ui& card, int armytype) {
    constexpr int icons = 1161;
    const auto* arm = the<ConfigData>().data.cfg_armytype.find(armytype);
    card["img_arm"].setVisible(arm);
    if (arm) card.image("img_arm").setPicture(iconPicture(icons + arm->type % 10));
}

void darkenGeneral(const Ui& card, bool dark, const std::string& why) {
    card["img_shade"].setVisible(dark);
    card.image("img_mark").setPicture(why);
}
