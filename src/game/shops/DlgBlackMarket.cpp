#include "DlgBlackMarket.h"

#include <algorithm>
#include <random>

#include "DlgBlackMarketDetil.h"
#include "DlgBlackMarketSendGift.h"
#include "DlgBlackMarketTreasureDisplay.h"
#include "core/TimeUtils.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"
#include "game/store/market.h"
#include "game/store/news.h"
#include "wares.h"

void DlgBlackMarket::open(const Screen& screen) {
    screen.ask({"Shop@getShop"},
               [](const Json& market) { the<SceneMain>().showDialog<DlgBlackMarket>(from<MarketRecord>(market)); });
}

void DlgBlackMarket::onCreate() {
    if (!buildShop("DlgBlackMarket.csb")) return;
    on("btn_refresh", [this] { askToRestock(); });
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("BlackMarket"); });
    on("btn_baowu", [] { the<SceneMain>().showDialog<DlgBlackMarketTreasureDisplay>(); });
    on("btn_gift", [this] { chooseGift(); });
    on("btn_leaveRoom", [this] { askToLeaveInnerRoom(); });
    on("pnl_touch", [this] { talk(); });
    inner.create();
}

void DlgBlackMarket::onShow(const MarketRecord& record) {
    landladys = record.shopinner;
    takeStock(record.sp);
    drawFavour(false);
    if (landladys.love >= InnerRoomRecord::needed) return enterInnerRoom(landladys);
    enterOuterRoom();
    say(landlady::greetings);
}

// What lay there has been seen by now.
void DlgBlackMarket::onClose() {
    KeptShop::onClose();
    tell(FreeAgain{FreeAgain::market, stock.updateTs});
}

// ---- The rooms

void DlgBlackMarket::enterOuterRoom() {
    ui.image("img_room").setPicture("resources/scenes/market.jpg");
    ui["pnl_outer"].show();
    ui["pnl_inner"].hide();
}

void DlgBlackMarket::enterInnerRoom(const InnerRoomRecord& room) {
    landladys = room;
    drawFavour(true);
    ui.image("img_room").setPicture("resources/bg/bg_1039.jpg");
    ui["pnl_outer"].hide();
    ui["pnl_inner"].show();
    inner.show(from<std::vector<MarketGoods>>(room.goods));
    say(TEXT(landlady::invitation));
}

void DlgBlackMarket::askToLeaveInnerRoom() {
    const auto leave = [this] {
        ask({"Shop@leaveShopinner"}, [this](const Json& reply) {
            if (landladys.love >= InnerRoomRecord::needed) landladys.love -= InnerRoomRecord::needed;
            drawFavour(true);
            takeStock(from<MarketStock>(reply));
            enterOuterRoom();
        });
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("離開內屋"), .text = TEXT("確定離開內屋嗎？離開後需重新達到好感度才可再進入。"), .yes = leave});
}

// ---- The goods

void DlgBlackMarket::closeDetail() {
    if (the<SceneMain>().findDialog<DlgBlackMarketDetil>()) the<DlgBlackMarketDetil>().onClose();
}

// A good that the player looks at may lie elsewhere by now.
void DlgBlackMarket::takeStock(const MarketStock& next) {
    closeDetail();
    stock = next;
    restocking = false;
    seen.clear();
    goods = from<std::vector<MarketGoods>>(stock.goods);
    awaitRestock();
    drawGoods();
}

void DlgBlackMarket::awaitRestock() {
    auto& time = ui.label("Text_time");
    time.stopActions();
    time.setText(TimeUtils::formatTime(0));
    if (the<TimeUtils>().secondsUntil(stock.updateTs)) countDown(time, stock.updateTs, [this] { askStock(); });
}

// The server's clock may be behind, so that it hasn't restocked yet, or it refuses for now.
void DlgBlackMarket::askStock() {
    constexpr float soon = 5;
    const auto askAgain = [this] {
        ui["Text_time"].run(act::sequence(act::delay(soon), act::call([this] { askStock(); })));
    };
    ask(
        {"Shop@getShop"},
        [this, askAgain](const Json& market) {
            takeStock(from<MarketRecord>(market).sp);
            if (!the<TimeUtils>().secondsUntil(stock.updateTs)) askAgain();
        },
        askAgain);
}

void DlgBlackMarket::askToRestock() {
    constexpr int price = 96;
    const auto restock = [this] {
        closeDetail();
        restocking = true;  // until then a place may mean another good
        claim(
            {"Shop@refresh"}, [](const Json&) { addItem(Item::money, -price); },
            [this](const Json& reply) {
                takeStock(from<MarketStock>(reply));
                say(landlady::restocked);
            },
            [this] { restocking = false; });
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("黑市"),
         .text = TEXT("確定花費{1}元寶來刷新黑市中所有的商品嗎？（刷新後進貨時間將重置）", price),
         .yes = restock});
}

void DlgBlackMarket::drawGoods() {
    fillList(ui.scroll("scv_goods"), "DlgBlackMarketItem.csb", int(goods.size()), [this](const Ui& card, int i) {
        const auto& one = goods[size_t(i)];
        const auto* price = the<ConfigData>().data.cfg_shop.find(one.cfgid);
        drawItem(card["img_item"], one.itemid, one.num);
        card["img_new"].setVisible(i < stock.newIndex && !one.sold && !seen.contains(i + 1));
        card["img_sold"].setVisible(one.sold);
        card.image("img_cost").setPicture(price ? currencyPicture(price->item2) : "");
        card.label("Text_cost").setText(price ? std::to_string(price->num2) : "");
        card.on("img_item", [this, i] { inspect(i + 1); });
    });
}

void DlgBlackMarket::inspect(int position) {
    const auto& one = goods[size_t(position) - 1];
    if (one.sold) return showTextTip(TEXT("該商品已購買"));
    if (restocking || isAboutToRestock(stock)) return showTextTip(TEXT("黑市即將刷新，請您稍後再試"));
    seen.insert(position);
    drawGoods();
    const auto sold = whileShown([this, position] {
        goods[size_t(position) - 1].sold = 1;
        drawGoods();
    });
    const auto farewell = whileShown([this] { say(landlady::farewells); });
    the<SceneMain>().showDialog<DlgBlackMarketDetil>(one, position, stock, sold, farewell);
}

// ---- The landlady

// Among other things she hints at the gift that she would like.
void DlgBlackMarket::talk() const {
    static std::minstd_rand chance{std::random_device()()};
    const auto gift = size_t(landladys.itemid - firstGift);
    if (gift >= landlady::favourites.size() || chance() % (landlady::talk.size() + 1)) return say(landlady::talk);
    say(TEXT(landlady::favourites[gift].hint), landladys.sendTs ? usual : warm);
}

void DlgBlackMarket::drawFavour(bool grows) const {
    constexpr int needed = InnerRoomRecord::needed;
    ui.label("lbl_luck").setText(std::to_string(landladys.love) + "/" + std::to_string(needed));
    fillBar(ui.bar("Bar_luck"), std::min(100.f, 100.f * float(landladys.love) / float(needed)), grows);
}

void DlgBlackMarket::chooseGift() {
    if (ownGifts().empty()) return showTextTip(TEXT("尚未擁有禮物，可在黑市購買"));
    the<SceneMain>().showDialog<DlgBlackMarketSendGift>(
        whileShown([this](const GiftThanks& thanks) { receiveGift(thanks); }));
}

void DlgBlackMarket::receiveGift(const GiftThanks& thanks) {
    constexpr int liked = 20, loved = 40;
    landladys.love = thanks.love;
    drawFavour(true);
    if (thanks.isFavourite()) {
        landladys.sendTs = now();
        showRichtextTip({{{TEXT("好感翻倍，+{1}好感", loved), 25, warm}}});
        say(TEXT(thanks.words()), warm);
    } else {
        showTextTip(TEXT("+{1}好感", liked));
        say(TEXT(landlady::thanks));
    }
    if (thanks.love >= InnerRoomRecord::needed)
        ask({"Shop@getShop"}, [this](const Json& market) { enterInnerRoom(from<MarketRecord>(market).shopinner); });
}
