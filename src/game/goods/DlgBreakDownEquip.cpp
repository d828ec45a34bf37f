#include "DlgBreakDownEquip.h"

#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"
#include "game/store/formulas/equipping.h"
#include "game/store/records/itemClass.h"

namespace {
int64_t feeFor(const EquipRecord& piece) {
    return equipping::splitFee(piece, *the<ConfigData>().data.cfg_equip.find(piece.equip));
}
}  // namespace

void DlgBreakDownEquip::onCreate() {
    if (build("DlgBreakDownEquip.csb")) on("btn_breakDown", [this] { split(); });
}

void DlgBreakDownEquip::onShow(const EquipRecord& strengthened) {
    piece = strengthened;
    const int level = equipping::countedLevel(piece);
    for (const auto* panel : {"pnl_rootEquip", "pnl_leftEquip", "pnl_rightEquip"})
        drawItem(Ui(ui[panel])["img_equip"], piece.equip);
    for (const auto* panel : {"pnl_rootEquip", "pnl_leftEquip"})
        Ui(ui[panel]).label("lb_lv").setText("+" + std::to_string(level));
    ui.label("lb_num").setText(std::to_string(level + 1));
    ui.label("lb_silver").setText(std::to_string(feeFor(piece)));
}

void DlgBreakDownEquip::split() {
    claim(
        {"Equip@decompose", piece.id},
        [piece = piece](const Json& reply) {
            receive({{.itemid = piece.equip, .amount = -1, .id = piece.id},
                     {.itemid = Item::ug, .amount = -feeFor(piece)}});
            for (const auto& plain : from<std::vector<EquipRecord>>(reply)) addEquip(plain);
        },
        [this](const Json&) { onClose(); });
}
