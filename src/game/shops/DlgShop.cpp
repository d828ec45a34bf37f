#include "DlgShop.h"

#include <algorithm>

#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/lessons.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/tactics.h"
#include "game/store/news.h"

void DlgShop::open(const Screen& screen) {
    screen.ask({"EquipShop@getMyEquipShop"}, [](const Json& shop) {
        the<SceneMain>().showDialog<DlgShop>(from<EquipShopRecord>(shop));
        tell(StepDone{});
    });
}

void DlgShop::onCreate() {
    if (!buildShop("DlgShop.csb")) return;
    on("btn_refresh", [this] { canRestock() ? askToRestock() : askToClear(); });
    on("pnl_Imgboss", [this] { say(shopkeeper::talk(shop.level)); });
    hideWhileTaught(*this, {"pnl_Imgboss"});
    hear([this](const Lesson& lesson) {
        if (lesson.speaks) ui["pnl_boss"].hide();  // what she said is over
    });
    scheduleNode(
        ui["Text_time"], [this] { drawCooldown(); }, 1);
}

void DlgShop::onShow(const EquipShopRecord& record) {
    ui["pnl_Imgboss"].show();
    restocking = false;
    draw(record);
    drawIntimacy(false);
    ui.scroll("scv_shop").jumpToTop();
    say(shopkeeper::greetings);
}

void DlgShop::draw(const EquipShopRecord& record) {
    shop = record;
    wares = waresIn(shop.equip);
    drawCooldown();
    drawWares();
}

// ---- How well she knows the player

void DlgShop::drawIntimacy(bool grows) const {
    constexpr Color full{255, 80, 60, 255}, growing{255, 233, 184, 255};
    const auto level = "Lv." + std::to_string(shop.level);
    const bool isFull = shop.level == the<RoleState>().uinfo.level;
    ui.label("Text_luck").setText(isFull ? TEXT("{1}(滿)", level) : level);
    ui.label("Text_luck").setTextColor(isFull ? full : growing);

    const auto* row = the<ConfigData>().data.cfg_equip_shop_level.find(shop.level);
    const int gained = row ? shop.exp - row->allexp : 0, most = row ? row->maxexp - row->allexp : 0;
    ui.label("Text_exp").setText(std::to_string(gained) + "/" + std::to_string(most));
    fillBar(ui.bar("bar_luck"), most ? 100.f * float(gained) / float(most) : 0, grows);
}

// ---- Restocking

bool DlgShop::canRestock() const { return the<TimeUtils>().secondsUntil(shop.cd) <= tactics::mostWaiting; }

void DlgShop::drawCooldown() const {
    constexpr int restock = 1078, clear = 1095;
    constexpr Color calm{243, 229, 192, 255}, red{255, 80, 60, 255};
    ui.label("Text_time").setText(TimeUtils::formatTime(double(the<TimeUtils>().secondsUntil(shop.cd))));
    ui.label("Text_time").setTextColor(canRestock() ? calm : red);
    setButtonPicture(ui.button("btn_refresh"), canRestock() ? restock : clear);
}

void DlgShop::askToRestock() {
    constexpr int purple = 4;
    const auto isLeft = [this](auto is) {
        return std::ranges::any_of(wares, [&](const Ware& ware) { return !ware.isbuy && is(ware); });
    };
    const bool contracts = isLeft([](const Ware& ware) { return ware.type != Ware::equipment; });
    const bool treasures = isLeft([](const Ware& ware) {
        return ware.type == Ware::equipment && the<ConfigData>().data.cfg_equip.find(ware.id)->quality >= purple;
    });
    if (!contracts && !treasures) return restock();
    const auto warning = !treasures   ? TEXT("當前商品中有契約未購買,確定刷新嗎?")
                         : !contracts ? TEXT("當前商品中有紫色或橙色裝備未購買,確定刷新嗎?")
                                      : TEXT("當前商品中有契約,紫色或橙色裝備未購買,確定刷新嗎?");
    the<SceneMain>().showQuestion({.title = TEXT("商店"), .text = warning, .yes = [this] { restock(); }});
}

// Meanwhile nothing can be bought: who knows what lies there by then.
void DlgShop::restock() {
    restocking = true;
    claim(
        {"EquipShop@refreshShop"},
        [](const Json& reply) {
            showTextTip(TEXT("您的裝備購買列表已刷新"));
            tell(FreeAgain{FreeAgain::shop, from<EquipShopRecord>(reply).cd});
        },
        [this](const Json& reply) {
            restocking = false;
            const int before = shop.level;
            draw(from<EquipShopRecord>(reply));
            if (shop.level > before) ui.bar("bar_luck").setPercent(0);  // a new level begins
            drawIntimacy(true);
        },
        [this] { restocking = false; });
}

void DlgShop::askToClear() {
    const auto price = tactics::goldFor(the<TimeUtils>().secondsUntil(shop.cd));
    const auto clear = [this] {
        const auto count = [](const Json& gold) {
            showTextTip(TEXT("您的商店刷新冷卻時間已清除"));
            receive({{.itemid = Item::money, .amount = -toint(gold)}});
            tell(FreeAgain{FreeAgain::shop, 0});
        };
        claim({"EquipShop@clear"}, count, [this](const Json&) {
            shop.cd = 0;
            drawCooldown();
        });
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("商店"), .text = TEXT("確定消耗{1}元寶,清除生產的冷卻時間", price), .yes = clear});
}

// ---- The goods

void DlgShop::drawWares() {
    fillList(ui.scroll("scv_shop"), "DlgShopItem.csb", int(wares.size()), [this](const Ui& cell, int i) {
        const auto& ware = wares[size_t(i)];
        drawWare(cell, ware, [this, ware] { buy(ware); });
    });
}

// Only gold is asked for first, and only for contracts.
void DlgShop::buy(const Ware& ware) {
    if (ware.type == Ware::equipment || ware.price.itemid != Item::money) return order(ware);
    the<SceneMain>().showQuestion({.title = TEXT("商店"),
                                   .text = TEXT("確定消耗{1}元寶購買{2}嗎?", ware.price.amount, itemName(ware.id)),
                                   .yes = [this, ware] { order(ware); }});
}

void DlgShop::order(const Ware& ware) {
    if (restocking || !isOnSale(wares, ware)) return;
    const auto count = [price = ware.price](const Json& bought) { receivePurchase(bought, price); };
    claim({"EquipShop@buy", ware.index}, count, [this, index = ware.index](const Json&) {
        markBought(wares, index);
        drawWares();
    });
}
