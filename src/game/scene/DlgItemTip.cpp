#include "DlgItemTip.h"

#include <algorithm>

#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/rewards.h"

namespace {
std::string description(int itemid) {
    const auto& data = the<ConfigData>().data;
    if (const auto* item = data.cfg_item.find(itemid)) return item->miaoshu;
    if (const auto* piece = data.cfg_equip.find(itemid)) {
        auto words = piece->desc;
        const EquipRecord fresh{.equip = itemid};
        for (const auto& gain : compareEquipAttr(&fresh, nullptr)) words += "\n" + gain.text;
        return words;
    }
    if (const auto* general = data.cfg_general.find(itemid)) return general->des;
    return {};
}
}  // namespace

void DlgItemTip::onShow(const Widget& cell, int itemid) { onShow(cell, itemName(itemid), description(itemid)); }

void DlgItemTip::onShow(const Widget& cell, const std::string& name, const std::string& description) {
    constexpr float around = 66;  // the name and the edges
    ui.label("Text_itemname").setText(name);
    auto& words = ui.label("Text_desc");
    words.setText(description);
    panel().setSize({panel().width(), words.height() + around});
    panel().layOut();
    standBeside(cell);
}

// Above the cell, or below it where there is no room.
void DlgItemTip::standBeside(const Widget& cell) {
    constexpr float gap = 6;
    const auto at = [&](float up) { return view->fromScene(cell.toScene({cell.width() / 2, cell.height() * up})); };
    const float half = panel().width() / 2, high = panel().height();
    const float y = at(1).y + gap + high < view->height() ? at(1).y + gap : at(0).y - gap - high;
    panel().setPosition({std::clamp(at(1).x, half, view->width() - half), std::max(0.f, y)});
}
