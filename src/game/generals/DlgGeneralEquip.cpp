#include "DlgGeneralEquip.h"

#include <algorithm>
#include <tuple>

#include "DlgEquipStrength.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "equipping.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/shops/DlgShop.h"
#include "game/store/Bag.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/rewards.h"

namespace {
struct Filter {
    std::string button;
    int slot;  // 0: every
    int arms;  // its pieces are 1001 to 1005 for 1, and so on
    int chosen, other;
};
const std::vector<Filter> filters = {{"btn_free", 0, 0, 1389, 1390},  {"btn_sword", 1, 1, 1395, 1396},
                                     {"btn_fan", 1, 2, 1397, 1398},   {"btn_knife", 1, 3, 1393, 1394},
                                     {"btn_gun", 1, 4, 1391, 1392},   {"btn_all", 2, 5, 1403, 1404},
                                     {"btn_armor", 3, 6, 1399, 1400}, {"btn_robe", 3, 7, 1401, 1402}};

constexpr Color words = palette("ink"), gain = palette("moss"), lost{190, 40, 30};

// A piece that a demotion has weakened tells what it was before.
RteList describe(const EquipRecord& piece) {
    constexpr float size = 20;
    const auto& data = the<ConfigData>().data;
    auto former = piece;
    former.level = std::max(piece.level, piece.frontLv);
    const bool weakened = former.level > piece.level;

    RteList text;
    if (weakened) text.push_back({TEXT("原等級:") + "+" + textForm(former.level) + "\n", size, lost});
    const auto before = getEquipAttr(former);
    for (const auto& [id, value] : getEquipAttr(piece)) {
        if (!value) continue;
        text.push_back({data.cfg_attribute.find(id)->name, size, words});
        text.push_back({"+" + amountOf(id, value), size, gain});
        if (weakened) {
            const double was = before.at(id);
            text.push_back({" (" + amountOf(id, was) + "-" + amountOf(id, was - value) + ")", size, lost});
        }
        text.push_back({"\n", size});
    }
    text.push_back({data.cfg_equip.find(piece.equip)->desc, 18, words});
    return text;
}
}  // namespace

void DlgGeneralEquip::onCreate() {
    for (const auto& filter : filters)
        on(filter.button, [this, &filter] {
            arms = filter.arms;
            draw();
            ui.scroll("list_equip").jumpToTop();
        });
    on("btn_unequip", [this] {
        const auto* worn = wornBy(gid, slot);
        if (!worn) return;
        const auto piece = *worn;
        onClose();
        unequip(piece);
    });
    on("btn_strength", [this] {
        if (const auto* worn = wornBy(gid, slot))
            the<SceneMain>().showDialog<DlgEquipStrength>(
                worn->id, [](const EquipRecord& before, const EquipRecord& after) { tellDifference(&after, &before); });
    });
    on("btn_goShop", [this] { DlgShop::open(*this); });
}

void DlgGeneralEquip::onShow(int wearer, int place) {
    gid = wearer;
    slot = place;
    arms = 0;
    ui.scroll("list_equip").jumpToTop();
}

void DlgGeneralEquip::draw() {
    drawWorn();
    drawFilters();
    drawPieces();
}

void DlgGeneralEquip::drawWorn() {
    const auto* piece = wornBy(gid, slot);
    drawSlot(ui["img_worn"], gid, slot);
    ui.label("Text_equipName").setText(piece ? itemName(piece->equip) : TEXT("請選擇裝備"));
    UICommon::addrteToScv(ui.scroll("scv_equip"), piece ? describe(*piece) : RteList());
    for (const auto* button : {"btn_strength", "btn_unequip"}) ui[button].setVisible(piece);
}

void DlgGeneralEquip::drawFilters() {
    constexpr float first = 380, step = 104;
    int shown = 0;
    for (const auto& filter : filters) {
        auto& button = ui.button(filter.button);
        button.setVisible(!filter.slot || filter.slot == slot);
        if (!button.visible()) continue;
        button.setX(first + step * float(shown++));
        setButtonPicture(button, filter.arms == arms ? filter.chosen : filter.other);
    }
}

// The best first; of like ones those that others wear.
std::vector<EquipRecord> DlgGeneralEquip::pieces() const {
    std::vector<EquipRecord> found;
    for (const auto& [id, piece] : the<Bag>().equips) {
        const auto* kind = the<ConfigData>().data.cfg_equip.find(piece.equip);
        if (!kind || kind->type != slot || piece.ugid == gid) continue;
        if (arms ? piece.equip / 1000 == arms : !piece.ugid) found.push_back(piece);
    }
    std::ranges::sort(found, {}, [](const EquipRecord& piece) {
        return std::tuple(-piece.equip % 10, -piece.level, !piece.ugid, -qualityOf(piece.ugid), piece.id);
    });
    return found;
}

void DlgGeneralEquip::drawPieces() {
    const auto found = pieces();
    ui["Text_none"].setVisible(found.empty());
    fillList(ui.scroll("list_equip"), "DlginfoGeneralItem.csb", int(found.size()), [=, this](const Ui& cell, int i) {
        const auto& piece = found[size_t(i)];
        drawEquip(cell["img_item"], piece);
        cell["img_shadow"].setVisible(piece.ugid);
        cell.label("Text_wearer").setText(itemName(piece.ugid));
        cell.label("Text_wearer").setTextColor(ConfigColor::ofGeneral(qualityOf(piece.ugid)));
        cell.on("img_item", [this, piece, wearer = gid] {
            onClose();
            equip(piece, wearer);
        });
    });
}
