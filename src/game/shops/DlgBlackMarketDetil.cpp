#include "DlgBlackMarketDetil.h"

#include "core/TimeUtils.h"
#include "core/toast.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"

bool isAboutToRestock() {
    constexpr int64_t soon = 10;
    return the<TimeUtils>().secondsUntil(the<MarketRecord>().sp.updateTs) < soon;
}

void DlgBlackMarketDetil::onCreate() {
    on("btn_buy", [this] { buy(); });
}

void DlgBlackMarketDetil::onShow(int position, Act farewell) {
    closed = std::move(farewell);
    place = position;
    goods = the<MarketRecord>().sp.goods[size_t(place) - 1];
}

// What the player looks at may have been pushed on, or out, by what is new.
const MarketGoods* DlgBlackMarketDetil::there() const {
    const auto& shelf = the<MarketRecord>().sp.goods;
    const auto* found = place <= int(shelf.size()) ? &shelf[size_t(place) - 1] : nullptr;
    return found && found->isSame(goods) && !found->sold ? found : nullptr;
}

void DlgBlackMarketDetil::draw() {
    const auto* offer = the<ConfigData>().data.cfg_shop.find(goods.cfgid);
    const auto* item = the<ConfigData>().data.cfg_item.find(goods.itemid);
    if (!there() || !offer || !item) return onClose();
    drawItem(ui["img_item"], goods.itemid);
    ui.label("Text_name").setText(item->name);
    ui.label("Text_desc").setText(describeItem(item->id, item->desc.empty() ? item->miaoshu : item->desc));
    ui.label("Text_num").setText(std::to_string(offer->num1));
    ui.image("img_cost").setPicture(currencyPicture(offer->item2));
    ui.label("Text_cost").setText(std::to_string(offer->num2));
}

void DlgBlackMarketDetil::buy() {
    constexpr int anyTool = 400;  // a battle tool, by the goods
    if (isAboutToRestock()) return showTextTip(TEXT("黑市即將刷新，請您稍後再試"));
    const auto& offer = *the<ConfigData>().data.cfg_shop.find(goods.cfgid);
    const Rewards trade = {{.itemid = offer.item1 == anyTool ? goods.itemid : offer.item1, .amount = offer.num1},
                           {.itemid = offer.item2, .amount = -offer.num2}};
    claim({"Shop@exchange", place}, [place = place, goods = goods, trade](const Json&) {
        auto& shelf = the<MarketRecord>().sp.goods;
        if (place <= int(shelf.size()) && shelf[size_t(place) - 1].isSame(goods)) shelf[size_t(place) - 1].sold = 1;
        addItemArry(trade);
    });
}
