#include "BagPieces.h"

#include <tuple>

#include "DlgBreakDownEquip.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/generals/DlgEquipStrength.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/equipping.h"
#include "game/store/records/itemClass.h"

namespace {
const CfgEquip& kindOf(const EquipRecord& piece) { return *the<ConfigData>().data.cfg_equip.find(piece.equip); }

// What it adds to a general. Of one that was lowered, also what it has lost.
RteList describePiece(const EquipRecord& piece, Color ink) {
    constexpr Color words = palette("amber"), loss = palette("coral"), gain = palette("leaf");
    constexpr float size = 22;
    const bool lowered = piece.level < piece.frontLv;
    auto former = piece;
    former.level = piece.frontLv;
    const auto before = getEquipAttr(former);

    RteList text;
    for (const auto& [id, value] : getEquipAttr(piece)) {
        if (!value) continue;
        const auto& name = the<ConfigData>().data.cfg_attribute.find(id)->name;
        if (!lowered) {
            text.push_back({gainOf(name, amountOf(id, value)) + "\n", size, ink});
            continue;
        }
        const auto was = before.at(id);
        for (auto& run : TEXT_RTE(TEXT("<1>{1}<2>+{2} <1>(<3>{3}<1>-<2>{4}<1>)\n", name, amountOf(id, value),
                                       amountOf(id, was), amountOf(id, was - value)),
                                  {words, loss, gain}, size))
            text.push_back(run);
    }
    text.push_back({kindOf(piece).desc, size, lowered ? words : ink});
    return text;
}

// The piece may have gained a level since it was offered.
void sold(int64_t id) {
    const auto* found = the<Bag>().equips.find(id);
    if (!found) return;
    const auto piece = *found;
    addItemArry({{.itemid = piece.equip, .amount = -1, .id = id},
                 {.itemid = Item::ug, .amount = equipping::sale(piece, kindOf(piece))}},
                {{TEXT("賣出：") + itemName(piece.equip), 25, palette("red")}});
}
}  // namespace

void BagPieces::create() {
    bag.on("btn_sale", [this] { sell(); });
    bag.on("btn_unload", [this] { unloadAll(); });
    bag.on("btn_breakDown", [this] {
        if (piece()) the<SceneMain>().showDialog<DlgBreakDownEquip>(chosen);
    });
}

// The best first.
std::vector<EquipRecord> BagPieces::pieces() {
    std::vector<EquipRecord> all;
    for (const auto& [id, piece] : the<Bag>().equips)
        if (!piece.ugid && the<ConfigData>().data.cfg_equip.find(piece.equip)) all.push_back(piece);
    std::ranges::sort(all, {}, [](const EquipRecord& piece) {
        return std::tuple(-kindOf(piece).quality, -piece.level, -piece.equip, piece.id);
    });
    return all;
}

const EquipRecord* BagPieces::piece() const {
    const auto* found = the<Bag>().equips.find(chosen);
    return found && !found->ugid ? found : nullptr;
}

void BagPieces::open() {
    chosen = 0;
    ui.scroll("scv_equip").jumpToTop();
}

void BagPieces::draw() {
    constexpr int fullView = 20;
    const auto all = pieces();
    const bool isGone = chosen && !piece();
    if (!piece()) chosen = all.empty() ? 0 : all.front().id;
    fillList(
        ui.scroll("scv_equip"), "DlgBagItem.csb", std::max(fullView, int(all.size())),
        [=, this](const Ui& cell, int i) { drawCell(cell, i < int(all.size()) ? all[size_t(i)] : EquipRecord()); });
    if (isGone) ui.scroll("scv_equip").jumpToTop();
    drawChosen();
}

void BagPieces::drawCell(const Ui& cell, const EquipRecord& piece) {
    drawEquip(cell["img_item"], piece);
    cell["img_select"].setVisible(piece.id && piece.id == chosen);
    if (!piece.id) return;
    cell.on("img_item", [this, id = piece.id] {
        chosen = id;
        draw();
    });
}

void BagPieces::drawChosen() const {
    clearOffers();
    const auto* shown = piece();
    if (!shown) return clearPanel();
    drawEquip(ui["img_icon"], *shown);
    describe(kindOf(*shown).name, "1", describePiece(*shown, cream));
    drawPrice(TEXT("出售單價："), Item::ug, equipping::sale(*shown, kindOf(*shown)));
    ui["btn_breakDown"].setVisible(shown->level > 0);
    ui["btn_sale"].show();
    offerUse({"064_1", "064_2", "064_3"}, 278);
}

void BagPieces::use() {
    if (!piece()) return;
    the<SceneMain>().showDialog<DlgEquipStrength>(chosen, [](const EquipRecord&, const EquipRecord& after) {
        showTextTip(TEXT("您當前的裝備強化至{1}", after.level));
    });
}

void BagPieces::sell() const {
    const auto* offered = piece();
    if (!offered) return;
    the<SceneMain>().showQuestion({.title = TEXT("出售裝備"),
                                   .text = TEXT("確定將{1}出售？", itemName(offered->equip)),
                                   .yes = [&bag = bag, id = offered->id] {
                                       bag.claim({"Equip@sell", id}, [id](const Json&) { sold(id); });
                                   }});
}

void BagPieces::unloadAll() const {
    the<SceneMain>().showDialogAlertYesNo(TEXT("是否要一鍵卸下所有武將裝備"), [&bag = bag] {
        bag.claim({"Equip@unloadAll"}, [](const Json&) {
            for (auto& [id, worn] : the<Bag>().equips) worn.ugid = 0;
            tell(BelongingsChanged{});
            showTextTip(TEXT("您已卸載所有裝備"));
        });
    });
}
