#include "goods.h"

#include "DlgItemTip.h"
#include "SceneMain.h"
#include "bubbles.h"
#include "core/listeners.h"
#include "core/pictures.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/EquipRecord.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr Rect face{45, 22, 180, 180};  // of a general, on his portrait

// What a chat bubble looks like where it has no picture of its own; empty for anything else.
std::string bubbleOf(int itemid) {
    const int number = itemid - Item::firstBubble + 1;
    return number >= 1 && number <= lastBubble ? bubblePicture(number) : "";
}

std::string frameOf(int itemid) {
    constexpr int byQuality = 113;
    const auto& data = the<ConfigData>().data;
    if (!itemid) return "resources/icons/icon_073.png";
    if (const auto* piece = data.cfg_equip.find(itemid)) return iconPicture(byQuality + piece->quality);
    if (const auto* general = data.cfg_general.find(itemid)) return iconPicture(byQuality + 1 + general->quality);
    return "resources/icons/icon_072.png";
}
}  // namespace

std::string itemPicture(int itemid) {
    const auto& data = the<ConfigData>().data;
    switch (isBagOrMainItem(itemid)) {
        case ItemClass::none:
            return {};
        case ItemClass::equipment:
            return "equip/" + std::to_string(itemid) + ".png";
        case ItemClass::general: {
            const auto* general = data.cfg_general.find(itemid);
            return general ? "general/" + general->card + ".png" : "";
        }
        default: {
            const auto* item = data.cfg_item.find(itemid);
            return item && !item->icon.empty() ? "item/" + item->icon + ".png" : bubbleOf(itemid);
        }
    }
}

std::string describeItem(int itemid, const std::string& words) {
    constexpr int firstTool = 400, lastTool = 499;
    if (itemid < firstTool || itemid > lastTool) return words;
    return TEXT("攜帶後{1}（已裝備的器具會在戰鬥時被消耗，同種器具一場戰鬥只會消耗1個）", words);
}

void drawItem(Widget& cell, int itemid, int64_t amount) {
    const Ui ui(cell);
    const bool isGeneral = isBagOrMainItem(itemid) == ItemClass::general;
    dynamic_cast<Image&>(cell).setPicture(frameOf(itemid));
    ui.image("img_goods").setPart(isGeneral ? std::optional(face) : std::nullopt);
    ui.image("img_goods").setPicture(itemPicture(itemid));
    ui["img_goods"].setScale({1, bubbleOf(itemid).empty() ? 1 : .73f});  // bubbles are wide
    ui.label("Text_count").setText(itemid && amount ? std::to_string(amount) : "");
    ui.label("Text_count").setTextColor({});
    cell.setSwallows(false);  // the row below it gets the tap, too
    addClickEventListener(cell, [&cell, itemid] {
        if (itemid) the<SceneMain>().showDialog<DlgItemTip>(cell, itemid);
    });
}

void drawEquip(Widget& cell, const EquipRecord& piece) {
    drawItem(cell, piece.equip);
    if (!piece.level) return;
    auto& gained = Ui(cell).label("Text_count");
    gained.setText("+" + std::to_string(piece.level));
    gained.setTextColor({0, 255, 0, 255});
}
