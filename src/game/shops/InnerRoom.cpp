#include "InnerRoom.h"

#include "KeptShop.h"
#include "core/numbered.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr int places = 2;

int priceOf(const MarketGoods& treasure) {
    const auto* row = the<ConfigData>().data.cfg_shop_inner.find(treasure.cfgid);
    return row ? row->num2 : 0;
}

// The treasure at a place; places count from 1, as on the server.
MarketGoods treasureAt(int place) {
    const auto& treasures = the<MarketRecord>().shopinner.goods;
    return place <= int(treasures.size()) ? treasures[size_t(place) - 1] : MarketGoods{.sold = 1};
}
}  // namespace

void InnerRoom::create() {
    for (int place = 1; place <= places; ++place) {
        market.on(numbered("btn_buy", place), [this, place] { ask(place); });
        market.on(numbered("img_item", place), [this, place] {
            const auto& picture = market.ui[numbered("img_item", place)];
            if (const int item = treasureAt(place).itemid) the<SceneMain>().showDialog<DlgItemTip>(picture, item);
        });
    }
}

void InnerRoom::draw() const {
    const auto& ui = market.ui;
    for (int place = 1; place <= places; ++place) {
        const auto treasure = treasureAt(place);
        ui.image(numbered("img_item", place)).setPicture(itemPicture(treasure.itemid));
        ui.label(numbered("Text_name", place)).setText(itemName(treasure.itemid));
        ui.label(numbered("Text_num", place)).setText(treasure.itemid ? std::to_string(treasure.num) : "");
        ui.label(numbered("Text_price", place)).setText(place == 1 ? TEXT("免費") : std::to_string(priceOf(treasure)));
        ui[numbered("btn_buy", place)].setVisible(!treasure.sold);
        ui[numbered("img_buy", place)].setVisible(treasure.sold);
    }
}

void InnerRoom::ask(int place) const {
    const auto treasure = treasureAt(place);
    if (place == 1) return buy(place, treasure);
    the<SceneMain>().showQuestion(
        {.title = TEXT("購買寶物"),
         .text = TEXT("確定消耗{1}元寶購買一個{2}？", priceOf(treasure), itemName(treasure.itemid)),
         .yes = [this, place, treasure] { buy(place, treasure); }});
}

void InnerRoom::buy(int place, const MarketGoods& treasure) const {
    if (!treasureAt(place).isSame(treasure) || treasureAt(place).sold) return;
    const int price = place == 1 ? 0 : priceOf(treasure);
    const auto take = [place, treasure, price](const Json&) {
        if (treasureAt(place).isSame(treasure)) the<MarketRecord>().shopinner.goods[size_t(place) - 1].sold = 1;
        addItemArry({{.itemid = treasure.itemid, .amount = treasure.num}, {.itemid = Item::money, .amount = -price}});
    };
    market.claim({"Shop@buyShopInnerGoods", place},
                 {.counted = take, .shown = [this](const Json&) { market.say(saying("market_farewell").line); }});
}
