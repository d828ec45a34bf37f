#include "game/store/formulas/gameDay.h"
#include "game/store/records/events.h"
#include "game/store/records/lords.h"
#include "game/store/records/topUps.h"
#include "practice/Letters.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/eventOffices.h"
#include "practice/rules/purchases.h"
#include "practice/tables.h"
#include "practice/trade.h"

// What one top-up of a price brings: a gift every day, and offers to a player alone.
namespace practice {
namespace {
constexpr int64_t day = 86'400, week = 7 * day;

struct FetchedGift {
    int64_t ts = 0;
    RECORD(ts)
};

DailyGift giftOf(Player& me) {
    const auto today = gameDay(me.world.now()), begin = today - (today / day % 7) * day;
    DailyGift gift;
    gift.open = me.role().office >= eventOffices::dailyGift;
    gift.sts = begin;
    gift.ets = begin + week;
    gift.fee = 30;
    gift.currency = yuan;
    for (const auto& purchase : creditedTo(me, today))
        if (purchase.gold && feeIn(yuan, purchase) == gift.fee) gift.chargeTs = purchase.ts;
    if (const auto fetched = me.the<FetchedGift>().ts; fetched >= today) gift.fetchTs = fetched;
    return gift;
}

// Three at a time; the next ones come a week later.
struct OwnOffers {
    int64_t since = 0;
    std::vector<AreaAct> all;
    RECORD(since, all)
};

const WhenCredited purchases([](Player& me, const Purchase& purchase) {
    if (!purchase.gold) return;
    const auto now = me.world.now();
    if (giftOf(me).isReady() && feeIn(yuan, purchase) == giftOf(me).fee) me.push("Award@finishOneCharge", Json());
    for (auto& offer : me.the<OwnOffers>().all) {
        if (offer.finishTs || offer.userendTs <= now || offer.sum != feeIn(yuan, purchase)) continue;
        offer.finishTs = now;
        write(me, "專屬優惠", "感謝您的儲值，請查收附件。", {from<Award>(offer.award)});
        return me.push("AreaAct@finish", {{"actId", offer.actId}, {"finishTs", now}});
    }
});
}  // namespace

CALL(Award, getOneCharge, Player& me) { return giftOf(me); }

CALL(Award, fetchOneCharge, Player& me) {
    const auto gift = giftOf(me);
    if (!gift.isReady()) refuse("沒有可領取的獎勵");
    me.the<FetchedGift>().ts = me.world.now();
    auto pairs = Json::array();
    for (const auto& won : grant(me, tables().cfg_activity_onecharge.find(gift.currency, gift.fee)->awards))
        pairs.push_back(Json{won.itemid, won.amount});
    return pairs;
}

CALL(AreaAct, getAreaActUserPush, Player& me) {
    if (me.role().office < eventOffices::ownOffers) return Json::array();
    auto& [since, all] = me.the<OwnOffers>();
    const auto now = me.world.now();
    if (now < since + week) return all;
    since = now;
    all = {{1, now + day, 0, 30, "302,10", "icon_1161.png"},
           {2, now + 2 * day, 0, 68, "9,10", "icon_1161.png"},
           {3, now + 3 * day, 0, 128, "304,1", "icon_1161.png"}};
    return all;
}
}  // namespace practice
