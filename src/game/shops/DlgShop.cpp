#include "DlgShop.h"

#include <algorithm>

#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/lessons.h"
#include "game/scene/rewards.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/tactics.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"
#include "wares.h"

namespace {
EquipShopRecord& shop() { return the<EquipShopRecord>(); }
int64_t cooldown() { return the<TimeUtils>().secondsUntil(shop().cd); }
bool canRestock() { return cooldown() <= tactics::mostWaiting; }
}  // namespace

static void look(const Screen& screen, const Act& seen, const Act& refused = {}) {
    const auto take = [seen](const Json& reply) {
        shop() = from<EquipShopRecord>(reply);
        seen();
    };
    screen.ask({"EquipShop@getMyEquipShop"}, take, refused);
}

void DlgShop::open(const Screen& screen) {
    look(screen, [] {
        the<SceneMain>().showDialogNow<DlgShop>();
        tell(StepDone{});
    });
}

void DlgShop::onCreate() {
    on("btn_refresh", [this] { canRestock() ? askToRestock() : askToClear(); });
    on("pnl_Imgboss", [this] { say(saying("shop_talk", shop().level).line); });
    hideWhileTaught(*this, {"pnl_Imgboss"});
    hear([this](const Lesson& lesson) {
        if (lesson.speaks) ui["pnl_boss"].hide();  // what she said is over
    });
    scheduleNode(
        ui["Text_time"], [this] { drawCooldown(); }, 1);
}

void DlgShop::onShow() {
    ui["pnl_Imgboss"].show();
    restocking = false;
    ui.scroll("scv_shop").jumpToTop();
    say(saying("shop").line);
}

void DlgShop::draw() {
    KeptShop::draw();
    drawIntimacy();
    drawCooldown();
    drawShelf(ui.scroll("scv_shop"), "DlgShopItem.csb", shop().equip,
              [this](int place, const Ware& ware) { buy(place, ware); });
}

void DlgShop::drawIntimacy() {
    constexpr Color full{255, 80, 60, 255}, growing = palette("cream");
    const auto level = "Lv." + std::to_string(shop().level);
    const bool isFull = shop().level == the<RoleState>().uinfo.level;
    ui.label("Text_luck").setText(isFull ? TEXT("{1}(滿)", level) : level);
    ui.label("Text_luck").setTextColor(isFull ? full : growing);

    const auto* row = the<ConfigData>().data.cfg_equip_shop_level.find(shop().level);
    const int gained = row ? shop().exp - row->allexp : 0, most = row ? row->maxexp - row->allexp : 0;
    ui.label("Text_exp").setText(std::to_string(gained) + "/" + std::to_string(most));
    drawLiking(ui.bar("bar_luck"), most ? 100.f * float(gained) / float(most) : 0);
}

// ---- Restocking

void DlgShop::drawCooldown() const {
    constexpr int restock = 1078, clear = 1095;
    constexpr Color calm = palette("linen"), red{255, 80, 60, 255};
    ui.label("Text_time").setText(TimeUtils::formatTime(double(cooldown())));
    ui.label("Text_time").setTextColor(canRestock() ? calm : red);
    setButtonPicture(ui.button("btn_refresh"), canRestock() ? restock : clear);
}

void DlgShop::askToRestock() {
    constexpr int purple = 4;
    const auto isLeft = [](auto is) {
        return std::ranges::any_of(shop().equip, [&](const Ware& ware) { return !ware.isbuy && is(ware); });
    };
    const bool contracts = isLeft([](const Ware& ware) { return ware.type != Ware::equipment; });
    const bool treasures = isLeft([](const Ware& ware) {
        const auto* piece = the<ConfigData>().data.cfg_equip.find(ware.id);
        return ware.type == Ware::equipment && piece && piece->quality >= purple;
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
    const auto take = [](const Json& reply) {
        shop() = from<EquipShopRecord>(reply);
        showTextTip(TEXT("您的裝備購買列表已刷新"));
        tell(FreeAgain{FreeAgain::shop, shop().cd});
    };
    const auto goOn = [this] { restocking = false; };
    claim({"EquipShop@refreshShop"}, {.counted = take,
                                      .shown = [goOn](const Json&) { goOn(); },
                                      .refused = [this, goOn] { look(*this, goOn, goOn); }});
}

void DlgShop::askToClear() {
    the<SceneMain>().showQuestion({.title = TEXT("商店"),
                                   .text = TEXT("確定消耗{1}元寶,清除生產的冷卻時間", tactics::goldFor(cooldown())),
                                   .yes = [this] { clearCooldown(); }});
}

void DlgShop::clearCooldown() const {
    if (!cooldown()) return;
    claim({"EquipShop@clear"}, [](const Json& gold) {
        shop().cd = 0;
        showTextTip(TEXT("您的商店刷新冷卻時間已清除"));
        receive({{.itemid = Item::money, .amount = -toint(gold)}});
        tell(FreeAgain{FreeAgain::shop, 0});
    });
}

// ---- The goods

// Asks first only if a contract costs gold.
void DlgShop::buy(int place, const Ware& ware) {
    const auto price = priceOf(ware);
    if (ware.type == Ware::equipment || price.itemid != Item::money) return order(place, ware);
    the<SceneMain>().showQuestion({.title = TEXT("商店"),
                                   .text = TEXT("確定消耗{1}元寶購買{2}嗎?", price.amount, itemName(ware.id)),
                                   .yes = [this, place, ware] { order(place, ware); }});
}

void DlgShop::order(int place, const Ware& ware) {
    if (restocking || !isOnSale(shop().equip, place, ware)) return;
    claim({"EquipShop@buy", place},
          [place, ware](const Json& bought) { receivePurchase(bought, shop().equip, place, ware); });
}
