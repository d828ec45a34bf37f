#include "BagItems.h"

#include "core/TimeUtils.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/store/Bag.h"
#include "game/store/config/ConfigData.h"
#include "game/store/market.h"
#include "game/store/records/itemClass.h"
#include "useItem.h"

namespace {
// What the landlady of the black market takes for one of her gifts.
const CfgShop* priceOf(int itemid) {
    constexpr int firstRow = 19;
    const bool isGift = itemid >= firstGift && itemid <= lastGift;
    return isGift ? the<ConfigData>().data.cfg_shop.find(itemid - firstGift + firstRow) : nullptr;
}
}  // namespace

std::vector<BagItems::Stack> BagItems::stacks() {
    const auto& bag = the<Bag>();
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    const auto isItem = [](int itemid) { return isBagOrMainItem(itemid) == ItemClass::bagItem; };
    std::vector<Stack> all;
    for (const auto& stack : bag.getShowInBagItem())
        if (stack.amount > 0 && isItem(stack.itemid)) all.push_back({stack.itemid, stack.amount});
    for (const auto& stack : bag.getShowInBagTsItem())
        if (stack.amount > 0 && stack.ts > now && isItem(stack.itemid))
            all.push_back({stack.itemid, stack.amount, stack.id, stack.ts});
    return all;
}

void BagItems::open() {
    chosen = {};
    ui.scroll("scv_bag").jumpToTop();
}

// If the chosen item was used up or has expired, the first lasting one is chosen.
void BagItems::draw() {
    const auto all = stacks();
    const auto same = std::ranges::find_if(
        all, [this](const Stack& stack) { return stack.itemid == chosen.itemid && stack.id == chosen.id; });
    if (same != all.end()) return choose(*same);
    const bool wasThere = chosen.itemid;
    choose(all.empty() || all.front().id ? Stack() : all.front());
    if (wasThere) ui.scroll("scv_bag").jumpToTop();
}

void BagItems::choose(const Stack& stack) {
    constexpr int fullView = 20;
    chosen = stack;
    const auto all = stacks();
    fillList(ui.scroll("scv_bag"), "DlgBagItem.csb", std::max(fullView, int(all.size())),
             [=, this](const Ui& cell, int i) { drawCell(cell, i < int(all.size()) ? all[size_t(i)] : Stack()); });
    drawChosen();
}

void BagItems::drawCell(const Ui& cell, const Stack& stack) {
    drawItem(cell["img_item"], stack.itemid, stack.amount);
    cell["img_select"].setVisible(stack.itemid && stack.itemid == chosen.itemid && stack.id == chosen.id);
    cell["img_shade"].setVisible(stack.ts);
    cell["Text_time"].stopActions();
    // By then another page may lie over this one.
    if (stack.ts) countDown(cell.label("Text_time"), stack.ts, [] { the<SceneMain>().drawDialogsSoon(); });
    if (stack.itemid) cell.on("img_item", [this, stack] { choose(stack); });
}

void BagItems::drawChosen() const {
    clearOffers();
    const auto* item = the<ConfigData>().data.cfg_item.find(chosen.itemid);
    if (!item) return clearPanel();
    drawItem(ui["img_icon"], item->id);
    describe(item->name, std::to_string(chosen.amount), {{describeItem(item->id, item->miaoshu), 22, cream}});
    if (const auto* price = priceOf(item->id)) drawPrice(TEXT("購入單價："), price->item2, price->num2);
    offerUse({"1177", "1177_1", "1177_2"}, 194, canUse(*item));
}

void BagItems::use() {
    if (chosen.itemid) useItem(bag, chosen.itemid);
}
