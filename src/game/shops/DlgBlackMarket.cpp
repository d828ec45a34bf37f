#include "DlgBlackMarket.h"

#include <algorithm>

#include "DlgBlackMarketDetil.h"
#include "DlgBlackMarketSendGift.h"
#include "DlgBlackMarketTreasureDisplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/prices.h"
#include "game/store/market.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"

namespace {
MarketStock& stock() { return the<MarketRecord>().sp; }
InnerRoomRecord& landladys() { return the<MarketRecord>().shopinner; }
}  // namespace

static void look(const Screen& screen, const Act& seen, const Act& refused = {}) {
    const auto take = [seen](const Json& market) {
        the<MarketRecord>() = from<MarketRecord>(market);
        if (seen) seen();
    };
    screen.ask({"Shop@getShop"}, take, refused);
}

void DlgBlackMarket::open(const Screen& screen) {
    look(screen, [] { the<SceneMain>().showDialogNow<DlgBlackMarket>(); });
}

void DlgBlackMarket::onCreate() {
    ui.label("Text_price").setText(std::to_string(prices::marketRestock));
    on("btn_refresh", [this] { askToRestock(); });
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("BlackMarket"); });
    on("btn_baowu", [] { the<SceneMain>().showDialog<DlgBlackMarketTreasureDisplay>(); });
    on("btn_gift", [this] { chooseGift(); });
    on("btn_leaveRoom", [this] { askToLeaveInnerRoom(); });
    on("pnl_touch", [this] { talk(); });
    inner.create();
    scheduleNode(
        *view, [this] { drawTime(); }, 1);
}

void DlgBlackMarket::onShow() {
    restocking = false;
    greet();
}

// What lay there has been seen by now.
void DlgBlackMarket::onClose() {
    KeptShop::onClose();
    tell(FreeAgain{FreeAgain::market, stock().updateTs});
}

void DlgBlackMarket::draw() {
    constexpr int needed = InnerRoomRecord::needed;
    const int favour = landladys().love;
    const bool isInside = landladys().isOpen();
    KeptShop::draw();
    ui.image("img_room").setPicture(isInside ? "resources/bg/bg_1039.jpg" : "resources/scenes/market.jpg");
    ui["pnl_outer"].setVisible(!isInside);
    ui["pnl_inner"].setVisible(isInside);
    ui.label("lbl_luck").setText(std::to_string(favour) + "/" + std::to_string(needed));
    drawLiking(ui.bar("Bar_luck"), std::min(100.f, 100.f * float(favour) / float(needed)));
    drawTime();
    drawGoods();
    inner.draw();
}

// ---- The goods

void DlgBlackMarket::drawGoods() {
    const auto goods = stock().goods;
    const int fresh = stock().newIndex;
    fillList(ui.scroll("scv_goods"), "DlgBlackMarketItem.csb", int(goods.size()), [=, this](const Ui& card, int i) {
        const auto& one = goods[size_t(i)];
        const auto* price = the<ConfigData>().data.cfg_shop.find(one.cfgid);
        drawItem(card["img_item"], one.itemid, one.num);
        card["img_new"].setVisible(i < fresh && !one.sold && !one.seen);
        card["img_sold"].setVisible(one.sold);
        card.image("img_cost").setPicture(price ? currencyPicture(price->item2) : "");
        card.label("Text_cost").setText(price ? std::to_string(price->num2) : "");
        card.on("img_item", [this, place = i + 1] { inspect(place); });
    });
}

void DlgBlackMarket::drawTime() {
    const auto left = the<TimeUtils>().secondsUntil(stock().updateTs);
    ui.label("Text_time").setText(TimeUtils::formatTime(double(left)));
    if (!left) askStock();
}

// The server's clock may be behind, so that it hasn't restocked yet, or it refuses for now.
void DlgBlackMarket::askStock() {
    constexpr int64_t pause = 5;
    if (now() < askedAt + pause) return;
    askedAt = now();
    look(*this, {});
}

void DlgBlackMarket::askToRestock() {
    the<SceneMain>().showQuestion(
        {.title = TEXT("黑市"),
         .text = TEXT("確定花費{1}元寶來刷新黑市中所有的商品嗎？（刷新後進貨時間將重置）", prices::marketRestock),
         .yes = [this] { restock(); }});
}

// Nothing can be bought until the new goods have come, as a place may mean another one by then.
void DlgBlackMarket::restock() {
    restocking = true;
    const auto take = [](const Json& reply) {
        stock() = from<MarketStock>(reply);
        addItem(Item::money, -prices::marketRestock);
    };
    const auto goOn = [this] { restocking = false; };
    const auto praise = [this, goOn](const Json&) {
        goOn();
        say(saying("market_restocked").line);
    };
    claim({"Shop@refresh"}, {.counted = take, .shown = praise, .refused = [this, goOn] { look(*this, goOn, goOn); }});
}

void DlgBlackMarket::inspect(int place) {
    if (place > int(stock().goods.size())) return;
    auto& one = stock().goods[size_t(place) - 1];
    if (one.sold) return showTextTip(TEXT("該商品已購買"));
    if (restocking || isAboutToRestock()) return showTextTip(TEXT("黑市即將刷新，請您稍後再試"));
    one.seen = true;
    drawGoods();
    the<SceneMain>().showDialog<DlgBlackMarketDetil>(place,
                                                     whileShown([this] { say(saying("market_farewell").line); }));
}

// ---- The landlady

void DlgBlackMarket::greet() const { say(saying(landladys().isOpen() ? "market_inside" : "market").line); }

// Among other things she hints at the gift that she would like.
void DlgBlackMarket::talk() const {
    const auto words = saying("market_talk", landladys().itemid);
    const bool wishes = words.least && !landladys().sendTs;
    say(words.line, wishes ? warm : usual);
}

void DlgBlackMarket::chooseGift() {
    if (ownGifts().empty()) return showTextTip(TEXT("尚未擁有禮物，可在黑市購買"));
    the<SceneMain>().showDialog<DlgBlackMarketSendGift>([this](const GiftThanks& thanks) { receiveGift(thanks); });
}

// At the first invitation the inner room's goods have to be fetched.
void DlgBlackMarket::receiveGift(const GiftThanks& thanks) {
    constexpr int liked = 20, loved = 40;
    landladys().love = thanks.love;
    if (thanks.isFavourite()) {
        landladys().sendTs = now();
        showRichtextTip({{{TEXT("好感翻倍，+{1}好感", loved), 25, warm}}});
        say(saying("market_favourite", thanks.given).line, warm);
    } else {
        showTextTip(TEXT("+{1}好感", liked));
        say(saying("market_gift").line);
    }
    if (thanks.love < InnerRoomRecord::needed) return;
    landladys().goods.clear();
    ask({"Shop@getShop"}, [this](const Json& market) {
        the<MarketRecord>() = from<MarketRecord>(market);
        greet();
    });
}

void DlgBlackMarket::askToLeaveInnerRoom() {
    const auto leave = [this] {
        if (!landladys().isOpen()) return;
        claim({"Shop@leaveShopinner"}, [](const Json& reply) {
            stock() = from<MarketStock>(reply);
            landladys().love = std::max(0, landladys().love - InnerRoomRecord::needed);
            landladys().goods.clear();  // next time there will be others
        });
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("離開內屋"), .text = TEXT("確定離開內屋嗎？離開後需重新達到好感度才可再進入。"), .yes = leave});
}
