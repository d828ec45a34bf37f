#include "InnerRoom.h"

#include "KeptShop.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"

namespace {
constexpr size_t places = 2;

int priceOf(const MarketGoods& treasure) {
    const auto* row = the<ConfigData>().data.cfg_shop_inner.find(treasure.cfgid);
    return row ? row->num2 : 0;
}
}  // namespace

void InnerRoom::create() {
    for (size_t place = 0; place < places; ++place) {
        const auto number = std::to_string(place + 1);
        market.on("btn_buy" + number, [this, place] { ask(place); });
        market.on("img_item" + number, [this, place, picture = "img_item" + number] {
            if (place < treasures.size())
                the<SceneMain>().showDialog<DlgItemTip>(market.ui[picture], treasures[place].itemid);
        });
    }
}

void InnerRoom::show(const std::vector<MarketGoods>& two) {
    treasures = two;
    draw();
}

void InnerRoom::draw() const {
    for (size_t place = 0; place < places; ++place) {
        const auto number = std::to_string(place + 1);
        const auto treasure = place < treasures.size() ? treasures[place] : MarketGoods{.sold = 1};
        const auto& ui = market.ui;
        ui.image("img_item" + number).setPicture(itemPicture(treasure.itemid));
        ui.label("Text_name" + number).setText(itemName(treasure.itemid));
        ui.label("Text_num" + number).setText(treasure.itemid ? std::to_string(treasure.num) : "");
        ui.label("Text_price" + number).setText(place == 0 ? TEXT("免費") : std::to_string(priceOf(treasure)));
        ui["btn_buy" + number].setVisible(!treasure.sold);
        ui["img_buy" + number].setVisible(treasure.sold);
    }
}

void InnerRoom::ask(size_t place) {
    if (place == 0) return buy(place, 0);
    const int price = priceOf(treasures[place]);
    const auto name = itemName(treasures[place].itemid);
    the<SceneMain>().showQuestion({.title = TEXT("購買寶物"),
                                   .text = TEXT("確定消耗{1}元寶購買一個{2}？", price, name),
                                   .yes = [this, place, price] { buy(place, price); }});
}

void InnerRoom::buy(size_t place, int price) {
    const auto& [cfgid, itemid, num, sold] = treasures[place];
    const Rewards bought = {{.itemid = itemid, .amount = num}, {.itemid = Item::money, .amount = -price}};
    const auto count = [bought](const Json&) { addItemArry(bought); };
    market.claim({"Shop@buyShopInnerGoods", place + 1}, count, [this, place](const Json&) {
        treasures[place].sold = 1;
        draw();
        market.say(landlady::farewells);
    });
}
