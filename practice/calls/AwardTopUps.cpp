#include <algorithm>

#include "game/store/records/itemClass.h"
#include "practice/Belongings.h"
#include "practice/Dice.h"
#include "practice/Letters.h"
#include "practice/World.h"
#include "practice/asText.h"
#include "practice/call.h"
#include "practice/rules/activities.h"
#include "practice/rules/purchases.h"
#include "practice/tables.h"

// Activities that count what was topped up or spent. Nothing is added up: each total follows from the purchases.
namespace practice {
namespace {

int64_t goldSince(Player& me, int64_t since) {
    int64_t gold = 0;
    for (const auto& purchase : creditedTo(me, since)) gold += purchase.gold;
    return gold;
}

int64_t moneySince(Player& me, int64_t since, int currency) {
    int64_t money = 0;
    for (const auto& purchase : creditedTo(me, since))
        if (purchase.gold) money += feeIn(currency, purchase);
    return money;
}

// ---- Within the activity's time

const Counts total(ActivityId::topUp, [](Player& me, Activity& own, bool) {
    constexpr int bought = 1, hundredths = 100;
    own.pay = {bought, hundredths * moneySince(me, own.sts, yuan)};
});

const Counts limited(ActivityId::limitedTopUp,
                     [](Player& me, Activity& own, bool) { own.pay.amount = goldSince(me, own.sts); });

const Counts big(ActivityId::bigTopUp, [](Player& me, Activity& own, bool) {
    own.pay.amount = moneySince(me, own.sts, takerOf(me).currency);
});

int64_t spentIn(const Activity& own, Player& me) {
    int64_t spent = 0;
    for (const auto& [day, gold] : me.the<Spending>().days)
        if (day >= own.sts && day < own.ets) spent += gold;
    return spent;
}

// The lords whom the server plays spend so much an hour.
const Counts everybody(ActivityId::spentByAll, [](Player& me, Activity& own, bool) {
    constexpr int64_t others = 30'000, hour = 3600;
    own.oneself = spentIn(own, me);
    own.all = own.oneself + others * (me.world.now() - own.sts) / hour;
});

// Part of it comes back.
const Posts refund(ActivityId::spentByAll, [](Player& me, Activity& own, const Taker&) {
    constexpr int part = 10;
    constexpr int64_t most = 20'000;
    if (me.world.now() < own.ets || !std::exchange(own.open, 0)) return;
    const auto gold = std::min(spentIn(own, me) / part, most);
    if (gold) write(me, own.title, "您在活動期間消費的元寶已部分返還，請查收附件。", {{Item::money, int(gold)}});
});

// The fund has to be paid for in the first two weeks.
const Counts growthFund(ActivityId::growthFund, [](Player& me, Activity& own, bool) {
    own.fundInfo = {.endTs = own.sts + 14 * 86'400};
    for (const auto& purchase : creditedTo(me, own.sts))
        if (purchase.ts <= own.fundInfo.endTs) own.fundInfo.chargeMoney += purchase.gold;
});

// ---- Day by day

const Counts days(ActivityId::topUpInARow, [](Player& me, Activity& own, bool newDay) {
    const auto today = dayOf(own, takerOf(me));
    own.days.assign(size_t(today), 0);
    for (const auto& purchase : creditedTo(me, own.sts)) {
        const auto day = (gameDay(purchase.ts) - gameDay(own.sts)) / 86'400;
        if (day < today) own.days[size_t(day)] += purchase.gold;
    }
    own.continuepay.money = own.days.back();
    if (newDay) own.continuepay.dayFetchTs = 0;
});

// The prize for all days isn't among the tiers, which are for single days.
const Posts prizeAndDays(ActivityId::topUpInARow, [](Player& me, Activity& own, const Taker& atDayEnd) {
    auto tiers = tiersOf(own, atDayEnd);
    tiers.push_back(prizeForAllDays(own, atDayEnd));
    postReady(me, own, tiers, atDayEnd);
});

std::string drawTiers(Dice& dice) {
    constexpr Award goods[] = {{7, 40}, {9, 1}, {302, 2}, {301, 2}, {310, 3}, {801, 2}};
    constexpr int kinds = int(std::size(goods));
    std::string tiers;
    for (const auto& [id, row] : tables().cfg_activity_daycharge) {
        const int first = dice.roll(kinds), second = (first + 1 + dice.roll(kinds - 1)) % kinds;
        if (!tiers.empty()) tiers += "|";
        Awards choice = {goods[first], goods[second]};
        for (auto& award : choice) award.amount *= id;
        tiers += asText(choice);
    }
    return tiers;
}

const Counts today(ActivityId::dailyTopUp, [](Player& me, Activity& own, bool newDay) {
    const auto begin = gameDay(me.world.now());
    own.daycharge.money = goldSince(me, begin);
    if (!newDay) return;
    Dice dice;
    dice.seed(me.uid, begin);
    own.daycharge.awards = drawTiers(dice);
    own.fetch.clear();
});

const Counts oneOfTwo(ActivityId::oneOfTwo, [](Player& me, Activity& own, bool newDay) {
    if (newDay) own.oneChargeNew = {{.fee = 30, .currency = yuan}, {.fee = 128, .currency = yuan}};
    for (const auto& purchase : creditedTo(me, gameDay(me.world.now())))
        for (auto& offer : own.oneChargeNew)
            if (purchase.gold && feeIn(offer.currency, purchase) == offer.fee) offer.chargeTs = purchase.ts;
});

// ---- A purchase

void rewardFirst(Player& me, Activity& own) {
    own.info.push_back(toJson(FetchedTier{ActivityId::firstTopUp, 1, me.world.now()}));
    write(me, own.title, "感謝您的首次儲值，請查收附件。", tables().cfg_activity_onepay.find(1)->award);
}

void tellOf(Player& me, int activity) {
    if (activity == ActivityId::topUpInARow) return me.push("Award@finishContinuepayday", Json());
    if (activity == ActivityId::bigTopUp) return me.push("Award@finishLimitBigPay", Json());
    me.push("Award@finishActivity", activity);
}

const WhenCredited purchases([](Player& me, const Purchase& purchase) {
    using namespace ActivityId;
    constexpr int counting[] = {topUp,      ActivityId::growthFund, limitedTopUp, topUpInARow, bigTopUp,
                                dailyTopUp, ActivityId::oneOfTwo};
    if (!purchase.gold) return;
    for (auto* own : activitiesOf(me)) {
        if (own->id == ActivityId::firstTopUp && own->info.empty()) rewardFirst(me, *own);
        if (std::ranges::count(counting, own->id) &&
            std::ranges::count(tiersOf(*own, takerOf(me)), Tier::ready, &Tier::state))
            tellOf(me, own->id);
    }
});
}  // namespace

CALL(Award, fetchContinuepayday, Player& me) {
    auto& own = activityOf(me, ActivityId::topUpInARow);
    const auto who = takerOf(me);
    return payOut(me, own, findTier(tiersOf(own, who), dayOf(own, who)));
}

CALL(Award, fetchContinuepaydays, Player& me) {
    auto& own = activityOf(me, ActivityId::topUpInARow);
    const auto prize = prizeForAllDays(own, takerOf(me));
    return payOut(me, own, &prize);
}
}  // namespace practice
