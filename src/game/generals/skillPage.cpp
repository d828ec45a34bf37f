#include "skillPage.h"

#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/abilities.h"

namespace {
constexpr Color missing{130, 118, 104};

void drawSkill(const Ui& ui, const CfgSkill& skill) {
    ui.label("lb_skillname").setText(skill.name);
    ui.label("lb_skilldesc").setText(skill.des);
    for (int pip = 1; pip <= 3; ++pip) ui["img_anger" + std::to_string(pip)].setVisible(pip <= skill.cost);
}

void drawCombo(const Ui& row, const CfgCombo& combo) {
    const int members[] = {combo.general1, combo.general2, combo.general3};
    for (int i = 0; i < 3; ++i) {
        auto& face = row["img_face" + std::to_string(i + 1)];
        const bool owned = the<Generals>().generalsInfo.find(members[i]);
        face.setVisible(i < combo.need && members[i] > 0);
        drawItem(face, std::max(0, members[i]));
        face.setColor(owned ? Color() : missing);
    }
    row.label("lb_buffname").setText(combo.name);
    row.label("lb_buffdes").setText(getComboDes(combo));
}
}  // namespace

void drawSkills(const Ui& ui, const CfgGeneral& kind) {
    const auto& data = the<ConfigData>().data;
    if (const auto* skill = skillOf(kind, data)) drawSkill(ui, *skill);

    std::vector<const CfgCombo*> combos;
    for (const int id : {kind.combo1, kind.combo2, kind.combo3})
        if (const auto* combo = data.cfg_combo.find(id)) combos.push_back(combo);
    fillList(ui.scroll("scv_combo"), "DlginfoGeneralCombo.csb", int(combos.size()),
             [combos](const Ui& row, int i) { drawCombo(row, *combos[size_t(i)]); });
}
