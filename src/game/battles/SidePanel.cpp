#include "SidePanel.h"

#include <algorithm>

#include "core/UICommon.h"
#include "engine/ListView.h"
#include "game/scene/Screen.h"
#include "game/scene/goods.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"

namespace {
constexpr float margin = 15;
constexpr float room = 564;  // for a list, above the buttons at the lower edge

// The name, and behind it what the combo does, in as many lines as it needs.
Ref<Widget> comboRow(int id) {
    auto row = loadItem("LayerbattleCombo.csb");
    const Ui ui(*row);
    const auto& combo = the<ConfigData>().getComboById(id);
    auto& name = ui.label("Text_comboName");
    auto& place = ui["pnl_combodecs"];
    name.setText(combo.name);
    auto text = UICommon::createRichtextSize({{getComboDes(combo), 18, {205, 168, 99}}}, place.width());
    const float height = std::max(text->height(), name.drawnSize().height) + 10;
    row->setSize({row->width(), height});
    name.setY(height - 5);
    text->setAnchor({0, 1});
    text->setPosition({place.position().x, height - 5});
    row->add(text);
    return row;
}

Ref<Widget> treasureRow(int itemid) {
    auto row = loadItem("LayerBattleTreasure.csb");
    const Ui ui(*row);
    if (const auto* item = the<ConfigData>().data.cfg_item.find(itemid)) {
        ui.label("Text_name").setText(item->name);
        ui.label("text_desc").setText(item->miaoshu);
        ui.image("img_icon").setPicture(itemPicture(itemid));
    }
    return row;
}
}  // namespace

SidePanel::SidePanel(const Ui& all, const std::string& side) : ui(all["node_" + side]), side(side) {
    ui["comb_" + side + "des"].hide();
    drawSoldiers();
    drawButtons();
}

void SidePanel::join(int64_t soldiers) {
    left += soldiers;
    most += soldiers;
    drawSoldiers();
}

void SidePanel::lose(int64_t soldiers) {
    left -= soldiers;
    drawSoldiers();
}

void SidePanel::drawSoldiers() {
    ui.label("lb_hp").setText(std::to_string(left) + "/" + std::to_string(most));
    ui.bar("lba_hp").setPercent(most > 0 ? float(left * 100 / most) : 0);
}

// Those of a later version's tables have nothing to show.
void SidePanel::setCombos(const std::vector<int>& ids) {
    comboIds = ids;
    std::erase_if(comboIds, [](int id) { return !the<ConfigData>().data.cfg_combo.find(id); });
    drawButtons();
    if (shown == combos) drawList();
}

void SidePanel::setTreasures(const std::vector<int>& itemids) {
    treasureIds = itemids;
    drawButtons();
    if (shown == treasures) drawList();
}

// The treasures move up when there are no combos.
void SidePanel::drawButtons() {
    auto &combo = ui["btn_" + side + "combo"], &treasure = ui["btn_" + side + "treasure"];
    const float inward = side == "atk" ? 1 : -1;
    combo.setVisible(!comboIds.empty());
    treasure.setVisible(!treasureIds.empty());
    treasure.setX(inward * (comboIds.empty() ? 50 : 175));
}

void SidePanel::show(Content content) {
    shown = content;
    drawList();
}

void SidePanel::drawList() {
    auto& list = ui["comb_" + side + "des"];
    const auto& ids = shown == combos ? comboIds : treasureIds;
    list.setVisible(shown != closed && !ids.empty());
    if (!list.visible()) return;

    auto& rows = ui.get<ListView>("rows_" + side);
    rows.removeChildren();
    std::vector<Ref<Widget>> made;
    float height = 2 * margin;
    for (const int id : ids) {
        made.push_back(shown == combos ? comboRow(id) : treasureRow(id));
        height += made.back()->height();
    }
    list.setSize({list.width(), std::min(height, room)});
    list.layOut();
    for (const auto& row : made) rows.add(row);
    rows.jumpToTop();
}
