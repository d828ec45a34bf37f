#include "DlgBreakDownEquip.h"

#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/equipping.h"
#include "game/store/records/itemClass.h"

namespace {
int64_t feeFor(const EquipRecord& piece) {
    return equipping::splitFee(piece, *the<ConfigData>().data.cfg_equip.find(piece.equip));
}
}  // namespace

void DlgBreakDownEquip::onCreate() {
    on("btn_breakDown", [this] { split(); });
}

void DlgBreakDownEquip::draw() {
    const auto* found = the<Bag>().equips.find(id);
    if (!found) return onClose();
    const auto& piece = *found;
    const int64_t level = equipping::countedLevel(piece);
    for (const auto* panel : {"pnl_rootEquip", "pnl_leftEquip", "pnl_rightEquip"})
        drawItem(Ui(ui[panel])["img_equip"], piece.equip);
    for (const auto* panel : {"pnl_rootEquip", "pnl_leftEquip"})
        Ui(ui[panel]).label("lb_lv").setText("+" + std::to_string(level));
    ui.label("lb_num").setText(std::to_string(level + 1));
    ui.label("lb_silver").setText(std::to_string(feeFor(piece)));
}

void DlgBreakDownEquip::split() {
    const auto counted = [id = id](const Json& reply) {
        if (const auto* found = the<Bag>().equips.find(id)) {
            const auto piece = *found;
            receive({{.itemid = piece.equip, .amount = -1, .id = id}, {.itemid = Item::ug, .amount = -feeFor(piece)}});
        }
        for (const auto& plain : from<std::vector<EquipRecord>>(reply))
            if (the<ConfigData>().data.cfg_equip.find(plain.equip)) addEquip(plain);
    };
    claim({"Equip@decompose", id}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
