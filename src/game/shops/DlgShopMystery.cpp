#include "DlgShopMystery.h"

#include "core/TimeUtils.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/rewards.h"
#include "game/store/formulas/prices.h"
#include "game/store/records/itemClass.h"
#include "wares.h"

namespace {
MysteryShopRecord& shop() { return the<MysteryShopRecord>(); }

// Here all is equipment, whatever the server calls it.
void takeGoods(const Json& reply) {
    shop().info = from<MysteryShopRecord::Goods>(reply);
    for (auto& ware : shop().info.equip) ware.type = Ware::equipment;
}
}  // namespace

static void look(const Screen& screen, const Act& seen, const Act& refused = {}) {
    const auto take = [seen](const Json& reply) {
        shop() = from<MysteryShopRecord>(reply);
        takeGoods(reply.value("info", Json()));
        seen();
    };
    screen.ask({"Award@getActivityShop"}, take, refused);
}

void DlgShopMystery::open(const Screen& screen) {
    look(screen, [] { the<SceneMain>().showDialogNow<DlgShopMystery>(); });
}

void DlgShopMystery::onCreate() {
    ui.label("Text_8").setText(TEXT("1、單個裝備格刷新概率：橙5%，紫45%，藍50%") + "\n\n" +
                               TEXT("2、每個裝備格只有一次購買機會。") + "\n\n" +
                               TEXT("3、每次刷新額外贈送：橙色裝備包碎片*1"));
    ui.label("Text_price").setText(std::to_string(prices::mysteryRestock));
    on("btn_refresh", [this] {
        the<SceneMain>().showQuestion({.title = TEXT("刷新"),
                                       .text = TEXT("確定消耗{1}元寶刷新神秘商店？", prices::mysteryRestock),
                                       .yes = [this] { restock(); }});
    });
}

void DlgShopMystery::onShow() {
    restocking = false;
    ui.scroll("scv_shop").jumpToTop();
}

void DlgShopMystery::draw() {
    if (!the<TimeUtils>().secondsUntil(shop().ets)) return onClose();
    countDown(ui.label("Text_3"), shop().ets, [this] { onClose(); });
    const auto buyIt = [this](int place, const Ware& ware) { buy(place, ware); };
    drawShelf(ui.scroll("scv_shop"), "DlgShopMItem.csb", shop().info.equip, buyIt,
              [](const Ui& cell, const Ware& ware) {
                  for (const auto* price : {"img_cost", "Text_cost"}) cell[price].setVisible(!ware.isbuy);
                  for (const auto* ribbon : {"img_sold1", "img_sold2"}) cell[ribbon].setVisible(ware.isbuy);
              });
}

// Each time there is a gift, too.
void DlgShopMystery::restock() {
    restocking = true;
    const auto take = [](const Json& reply) {
        takeGoods(reply["shop"]);
        auto rewards = from<Rewards>(reply["award"]);
        rewards.push_back({.itemid = Item::money, .amount = -prices::mysteryRestock});
        addItemArry(rewards);
    };
    const auto goOn = [this] { restocking = false; };
    claim({"Award@refreshActivityShop"}, {.counted = take,
                                          .shown = [goOn](const Json&) { goOn(); },
                                          .refused = [this, goOn] { look(*this, goOn, goOn); }});
}

void DlgShopMystery::buy(int place, const Ware& ware) {
    if (restocking || !isOnSale(shop().info.equip, place, ware)) return;
    claim({"Award@buyActivityShop", place},
          [place, ware](const Json& bought) { receivePurchase(bought, shop().info.equip, place, ware); });
}
