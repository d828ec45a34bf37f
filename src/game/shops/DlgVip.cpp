#include "DlgVip.h"

#include <algorithm>

#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/platform/news.h"
#include "game/platform/products.h"
#include "game/scene/goods.h"
#include "game/store/Memberships.h"
#include "game/store/RoleState.h"
#include "game/store/answers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/memberships.h"
#include "game/store/news.h"
#include "game/store/rewards.h"

// How the widgets of each are called.
struct DlgVip::Side {
    int vipId;
    const char* name;
    std::string letter, number, mark, price, month;
};
const DlgVip::Side DlgVip::sides[] = {
    {Product::membership, "普通會員", "N", "1", "", "Text_price", "Text_p6"},
    {Product::supremeMembership, "至尊會員", "S", "2", "_", "Text_price3", "Text_p7"},
};

namespace {
const VipRecord* runningCard(int vipId) {
    const auto* card = the<Memberships>().VipInfo.find(vipId);
    return card && runs(*card, now()) ? card : nullptr;
}
}  // namespace

void DlgVip::onCreate() {
    ui.label("Text_1").setText(TEXT("會員所儲值的金額不計入其他活動，可同時購買不同會員卡，效果疊加。"));
    ui.label("Text_p4").setText(TEXT("4、獲得會員聊天專屬氣泡"));
    ui.label("Text_p_4").setText(TEXT("4、獲得至尊會員聊天專屬氣泡"));
    ui.label("Text_ts1").setText(TEXT("普通會員剩餘時間："));
    ui.label("Text_ts2").setText(TEXT("至尊會員剩餘時間："));
    for (const auto& side : sides) {
        drawPrivileges(side);
        on("btn_vip" + side.letter, [this, &side] { press(side); });
    }
    scheduleNode(
        *view, [this] { draw(); }, 1);
}

// ---- What it gives

void DlgVip::drawPrivileges(const Side& side) const {
    const auto* card = the<ConfigData>().data.cfg_vip.find(side.vipId);
    if (!card) return;
    constexpr size_t gifts = 2;
    for (size_t i = 0; i < std::min(gifts, card->awards.size()); ++i) {
        const auto& [itemid, amount] = card->awards[i];
        const auto place = side.mark + std::to_string(i + 1);
        ui.label("Text_p" + place).setText(TEXT("{1}、每日贈送{2}*{3}", i + 1, itemName(itemid), amount));
        ui.image("img_item" + place).setPicture(itemPicture(itemid));
        ui.label("Text_num" + place).setText(TEXT("x{1}", amount));
    }
    ui.label("Text_p" + side.mark + "3").setText(TEXT("3、統一額外君主經驗加成{1}%", card->expAdd));
}

// ---- Whether it runs

void DlgVip::draw() {
    for (const auto& side : sides) {
        const auto* card = runningCard(side.vipId);
        ui["pnl_toOpen" + side.letter].setVisible(!card);
        ui["pnl_opened" + side.letter].setVisible(card);
        if (card)
            drawCard(side, *card);
        else
            drawOffer(side);
    }
}

// A membership that is paid can't be bought again while its card is on the way.
void DlgVip::drawOffer(const Side& side) const {
    auto& button = ui.button("btn_vip" + side.letter);
    const auto* product = getProduct(side.vipId);
    const bool isPaid = isAwaited(side.vipId);
    ui.label(side.month).setText(isPaid ? TEXT("已付款，會員卡即將送達") : TEXT("購買可以獲得一個月會員資格"));
    if (product) {
        auto currency = product->tag;
        std::ranges::transform(currency, currency.begin(), [](unsigned char c) { return std::toupper(c); });
        ui.label(side.price).setText(currency + " " + priceOf(*product));
    }
    button.setPictures("resources/activity/btn_13_01.png", "resources/activity/btn_13_01_01.png");
    button.setEnabled(product && !isPaid);
}

void DlgVip::drawCard(const Side& side, const VipRecord& card) {
    const auto secondsTo = [](int64_t time) { return double(the<TimeUtils>().secondsUntil(time)); };
    orders.erase(side.vipId);
    ui.label("Text_tsleft" + side.number).setText(TimeUtils::timeFormatMin(secondsTo(card.endTs)));
    const bool fetched = !rewardWaits(card, now());
    auto& button = ui.button("btn_vip" + side.letter);
    if (fetched)
        button.setPictures("resources/activity/btn_13_03.png");
    else
        button.setPictures("resources/activity/btn_13_02.png", "resources/activity/btn_13_02_01.png");
    button.setEnabled(!fetched);
    auto& toReset = ui.label("Text_datts" + side.number);
    toReset.setVisible(fetched);
    toReset.setText(TimeUtils::formatTime(secondsTo(nextGameDay(now()))));
}

// ---- The button

void DlgVip::press(const Side& side) {
    if (runningCard(side.vipId)) return fetchAward(side.vipId);
    orders[side.vipId] = {.buyer = the<RoleState>().uinfo.uid};
    if (const auto* product = getProduct(side.vipId)) buyProduct(*this, *product, TEXT(side.name));
}

// A refusal means that the reward has been given already, or that the card has ended: the server is asked which.
void DlgVip::fetchAward(int vipId) {
    const auto take = [vipId](const Json& pairs) {
        Rewards rewards;
        for (const auto& pair : from<std::vector<std::vector<int>>>(pairs))
            if (pair.size() == 2) rewards.push_back({.itemid = pair[0], .amount = pair[1]});
        receive(rewards);
        the<RoleState>().syncUinfo();
        if (auto* card = the<Memberships>().VipInfo.find(vipId)) card->fetchTs = now();
        showTextTip(TEXT("領取成功"));
        tell(MembershipChanged{});
    };
    claim({"Vip@fetchVipAward", vipId}, {.counted = take, .refused = [] { askAnew("Vip@getVipInfo"); }});
}

// ---- A card on its way

// A card that hasn't come by then can be bought again.
void DlgVip::awaitCard(int vipId) {
    constexpr int64_t patience = 300;
    orders[vipId].awaitedUntil = now() + patience;
}

bool DlgVip::isAwaited(int vipId) const {
    const auto order = orders.find(vipId);
    return order != orders.end() && order->second.buyer == the<RoleState>().uinfo.uid &&
           now() < order->second.awaitedUntil;
}

static const Hears paid([](const Paid& product) {
    if (product.productId >= Product::membership) the<DlgVip>().awaitCard(product.productId);
});
