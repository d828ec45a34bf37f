#include "DlgInfoGeneralList.h"

#include <cmath>

#include "DlgInfoGeneralListArm.h"
#include "DlgInfoGeneralListCorps.h"
#include "game/scene/SceneMain.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/abilities.h"
#include "game/store/formulas/awakening.h"

void DlgInfoGeneralList::onCreate() {
    on("btn_arm", [this] { the<SceneMain>().showDialog<DlgInfoGeneralListArm>(gid); });
    on("btn_corps", [this] { the<SceneMain>().showDialog<DlgInfoGeneralListCorps>(gid); });
    auto& awakened = ui["pnl_awakenskilldes"];
    on("btn_showAwaken", [&awakened] { awakened.setVisible(!awakened.visible()); });
    on("pnl_awakenskilldes", [&awakened] { awakened.hide(); });
}

void DlgInfoGeneralList::onShow(int wanted, Act then) {
    closed = std::move(then);
    gid = wanted;
    ui["pnl_awakenskilldes"].hide();
    if (!the<ConfigData>().data.cfg_general.find(gid)) onClose();
}

void DlgInfoGeneralList::draw() {
    const auto* row = the<ConfigData>().data.cfg_general.find(gid);
    const auto* owned = the<Generals>().generalsInfo.find(gid);
    drawGeneral(Ui(ui["pnl_card"]), owned ? *owned : GeneralRecord{.gid = gid});
    drawValues(*row);
    drawSkill(*row);
    drawTalents(*row);
    drawAwakening(*row);
    drawCombos(*row);
}

namespace {
// The player's own as they are now, the others as they would come.
GeneralAttrTable worthOf(const CfgGeneral& row) {
    if (const auto* owned = the<Generals>().generalsInfo.find(row.gid)) return getGeneralAllAttr(*owned);
    GeneralAttrTable worth;
    worth.strength = row.strength / 100.;
    worth.defence = row.defence / 100.;
    worth.iq = row.iq / 100.;
    worth.command = row.command / 100.;
    worth.all_up = row.up / 100.;
    worth[Attr_Name::YongWu_UP] = row.strength_up / 100.;
    worth[Attr_Name::TongYu_UP] = row.defence_up / 100.;
    worth[Attr_Name::ZhiMou_UP] = row.iq_up / 100.;
    worth[Attr_Name::WeiWang_UP] = row.command_up / 100.;
    return worth;
}
}  // namespace

void DlgInfoGeneralList::drawValues(const CfgGeneral& row) {
    const auto worth = worthOf(row);
    const auto write = [&](const char* label, double value, int growth) {
        ui.label(label).setText(std::to_string(std::lround(value)) + " (+" + textForm(worth[growth]) + ")");
    };
    write("Text_valiant", worth.strength, Attr_Name::YongWu_UP);
    write("Text_lead", worth.defence, Attr_Name::TongYu_UP);
    write("Text_Guile", worth.iq, Attr_Name::ZhiMou_UP);
    write("Text_prestige", worth.command, Attr_Name::WeiWang_UP);
    ui.label("Text_quality").setText(textForm(worth.all_up));
}

void DlgInfoGeneralList::drawSkill(const CfgGeneral& row) {
    const auto* skill = skillOf(row, the<ConfigData>().data);
    ui.label("Text_skill").setText(skill ? skill->name : "");
    ui.label("Text_skilldes").setText(skill ? skill->des : "");
    for (int pip = 1; pip <= 3; ++pip) ui["img_anger" + std::to_string(pip)].setVisible(skill && skill->cost >= pip);
}

void DlgInfoGeneralList::drawTalents(const CfgGeneral& row) {
    int star = 0;
    for (const auto* talent : talentsOf(row, the<ConfigData>().data)) {
        const auto number = std::to_string(++star);
        ui.label("Text_advance" + number).setText(talent ? talent->name : "");
        ui.label("Text_advancedes" + number)
            .setText(talent ? ComboAttr({.type = talent->type, .add = talent->add}) : "");
    }
}

void DlgInfoGeneralList::drawAwakening(const CfgGeneral& row) {
    constexpr int highest = 4;
    const auto* awakened = row.awakenId ? the<ConfigData>().data.cfg_awaken_skill.find(row.awakenId) : nullptr;
    ui["btn_showAwaken"].setVisible(awakened);
    ui.label("Text_awakenname").setText(awakened ? awakened->name : "");
    ui.label("Text_awakendes").setText(awakened ? TEXT(awakened->des, rateOf(*awakened, highest)) : "");
}

void DlgInfoGeneralList::drawCombos(const CfgGeneral& row) {
    int shown = 0;
    for (const int id : {row.combo1, row.combo2, row.combo3}) {
        auto others = the<ConfigData>().getComboById(id);
        for (int* general : {&others.general1, &others.general2, &others.general3})
            if (*general == gid) *general = -1;
        const auto names = ComboGeneral(others);
        if (names.empty()) continue;
        const auto number = std::to_string(++shown);
        ui.label("lb_buffname_" + number).setText(names);
        ui.label("lb_buffdes_" + number).setText(ComboAttr(others));
    }
    ui["text_nocombo"].setVisible(!shown);
    while (++shown <= 3)
        for (const auto* label : {"lb_buffname_", "lb_buffdes_"}) ui.label(label + std::to_string(shown)).setText("");
}
