#include "DlgShopMystery.h"

#include "core/TimeUtils.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/fillList.h"
#include "game/scene/rewards.h"

void DlgShopMystery::open(const Screen& screen) {
    screen.ask({"Award@getActivityShop"},
               [](const Json& shop) { the<SceneMain>().showDialog<DlgShopMystery>(from<MysteryShopRecord>(shop)); });
}

void DlgShopMystery::onCreate() {
    if (!build("DlgShopMystery.csb")) return;
    ui.label("Text_8").setText(TEXT("1、單個裝備格刷新概率：橙5%，紫45%，藍50%") + "\n\n" +
                               TEXT("2、每個裝備格只有一次購買機會。") + "\n\n" +
                               TEXT("3、每次刷新額外贈送：橙色裝備包碎片*1"));
    on("btn_refresh", [this] {
        the<SceneMain>().showQuestion(
            {.title = TEXT("刷新"), .text = TEXT("確定消耗50元寶刷新神秘商店？"), .yes = [this] { redraw(); }});
    });
}

void DlgShopMystery::onShow(const MysteryShopRecord& shop) {
    if (!the<TimeUtils>().secondsUntil(shop.ets)) return onClose();
    countDown(ui.label("Text_3"), shop.ets, [this] { onClose(); });
    redrawing = false;
    wares = waresIn(shop.info.equip, true);
    draw();
    ui.scroll("scv_shop").jumpToTop();
}

void DlgShopMystery::draw() {
    fillList(ui.scroll("scv_shop"), "DlgShopMItem.csb", int(wares.size()), [this](const Ui& cell, int i) {
        const auto& ware = wares[size_t(i)];
        drawWare(cell, ware, [this, ware] { buy(ware); });
        for (const auto* price : {"img_cost", "Text_cost"}) cell[price].setVisible(!ware.isbuy);
        for (const auto* ribbon : {"img_sold1", "img_sold2"}) cell[ribbon].setVisible(ware.isbuy);
    });
}

// Each time there is a gift, too.
void DlgShopMystery::redraw() {
    constexpr int price = 50;
    redrawing = true;
    claim(
        {"Award@refreshActivityShop"},
        [](const Json& reply) {
            auto rewards = from<Rewards>(reply["award"]);
            rewards.push_back({.itemid = Item::money, .amount = -price});
            addItemArry(rewards);
        },
        [this](const Json& reply) {
            redrawing = false;
            wares = waresIn(from<MysteryShopRecord::Shelf>(reply["shop"]).equip, true);
            draw();
        },
        [this] { redrawing = false; });
}

void DlgShopMystery::buy(const Ware& ware) {
    if (redrawing || !isOnSale(wares, ware)) return;
    const auto count = [price = ware.price](const Json& bought) { receivePurchase(bought, price); };
    claim({"Award@buyActivityShop", ware.index}, count, [this, index = ware.index](const Json&) {
        markBought(wares, index);
        draw();
    });
}
