#include "practice/rules/festival.h"

#include "game/store/formulas/gameDay.h"
#include "game/store/records/lords.h"
#include "practice/Deeds.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/eventOffices.h"
#include "practice/rules/purchases.h"
#include "practice/tables.h"
#include "practice/trade.h"

// Every other week there is a festival, and a day more to trade what was collected.
namespace practice {
namespace {
constexpr int64_t day = 86'400;

struct Basket {
    Festival festival;
    int64_t counted = 0;  // the day that the daily trades were made on
    int64_t killed = 0;
    RECORD(festival, counted, killed)
};

Festival latest(World& world) {
    constexpr int64_t every = 14 * day, lasting = 7 * day, year = 365 * day + day / 4;
    const auto begin = world.now() / every * every, end = begin + lasting;
    const auto kinds = int64_t(tables().cfg_activity_usual.size());  // each has its part of the year
    return {int(end % year * kinds / year) + 1, begin, end, end + day, {}};
}

// nullptr while nothing can be traded, and for a new lord.
Basket* basketOf(Player& me) {
    const auto now = me.world.now();
    const auto current = latest(me.world);
    if (now >= current.fts || me.role().office < eventOffices::festival) return nullptr;
    auto& basket = me.the<Basket>();
    if (basket.festival.sts != current.sts) basket = {current};
    if (std::exchange(basket.counted, gameDay(now)) < gameDay(now))
        for (const auto& [id, trade] : tables().cfg_activity_usual_award)
            if (trade.reset) basket.festival.trades(id) = 0;
    for (const int kind : {1, 2, 3}) basket.festival.props(kind);
    return &basket;
}

const Heeds unions([](Player& lord, Deed what, int times) {
    if (what == Deed::unites) collect(lord, Prop::union_, times);
});

const WhenCredited purchases([](Player& me, const Purchase& purchase) {
    constexpr int64_t price = 500;
    int64_t all = 0;
    for (const auto& credited : creditedTo(me, latest(me.world).sts)) all += credited.gold;
    collect(me, Prop::union_, int(all / price - (all - purchase.gold) / price));
});
}  // namespace

void collect(Player& lord, Prop kind, int count) {
    auto* basket = basketOf(lord);
    if (basket && lord.world.now() <= basket->festival.ets) basket->festival.props(int(kind)) += count;
}

void collectForKills(Player& lord, int64_t soldiers) {
    constexpr int64_t forOne = 10'000;
    auto* basket = basketOf(lord);
    if (!basket) return;
    const auto before = std::exchange(basket->killed, basket->killed + soldiers);
    collect(lord, Prop::reserve, int(basket->killed / forOne - before / forOne));
}

CALL(Award, getActivityUsual, Player& me) {
    const auto* basket = basketOf(me);
    return basket ? toJson(basket->festival) : Json();
}

CALL(Award, exchangeUsualAward, Player& me, int id) {
    auto* basket = basketOf(me);
    if (!basket) refuse("活動已結束");
    auto& own = basket->festival;
    const auto* trade = tables().cfg_activity_usual_award.find(id);
    if (!trade) refuse("沒有這個商品");
    if (own.trades(id) >= trade->limit) refuse("兌換次數已用完");
    for (size_t i = 0; i < trade->sum.size(); ++i)
        if (own.props(int(i) + 1) < trade->sum[i]) refuse("節日道具不足");
    for (size_t i = 0; i < trade->sum.size(); ++i) own.props(int(i) + 1) -= trade->sum[i];
    ++own.trades(id);
    return grant(me, {trade->award}).front();
}
}  // namespace practice
