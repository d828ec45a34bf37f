#include "DlgBlackMarketDetil.h"

#include "core/TimeUtils.h"
#include "core/toast.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"
#include "wares.h"

bool isAboutToRestock(const MarketStock& stock) {
    constexpr int64_t soon = 10;
    return the<TimeUtils>().secondsUntil(stock.updateTs) < soon;
}

namespace {
constexpr int anyTool = 400;  // a battle tool, by the goods
}  // namespace

void DlgBlackMarketDetil::onCreate() {
    if (build("DlgBlackMarketDetil.csb")) on("btn_buy", [this] { buy(); });
}

void DlgBlackMarketDetil::onShow(const MarketGoods& goods, int position, const MarketStock& from, Act sold,
                                 Act farewell) {
    closed = std::move(farewell);
    const auto* row = the<ConfigData>().data.cfg_shop.find(goods.cfgid);
    const auto* item = the<ConfigData>().data.cfg_item.find(goods.itemid);
    if (!row || !item) return onClose();
    offer = *row;
    if (offer.item1 == anyTool) offer.item1 = goods.itemid;
    place = position;
    stock = from;
    bought = std::move(sold);

    drawItem(ui["img_item"], goods.itemid);
    ui.label("Text_name").setText(item->name);
    ui.label("Text_desc").setText(describeItem(item->id, item->desc.empty() ? item->miaoshu : item->desc));
    ui.label("Text_num").setText(std::to_string(offer.num1));
    ui.image("img_cost").setPicture(currencyPicture(offer.item2));
    ui.label("Text_cost").setText(std::to_string(offer.num2));
}

void DlgBlackMarketDetil::buy() {
    if (isAboutToRestock(stock)) return showTextTip(TEXT("黑市即將刷新，請您稍後再試"));
    const Rewards trade = {{.itemid = offer.item1, .amount = offer.num1},
                           {.itemid = offer.item2, .amount = -offer.num2}};
    const auto count = [trade, sold = bought](const Json&) {
        addItemArry(trade);
        sold();
    };
    claim({"Shop@exchange", place}, count, [this](const Json&) { onClose(); });
}
