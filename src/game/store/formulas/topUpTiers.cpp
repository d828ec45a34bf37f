#include <algorithm>

#include "tables/Tables.h"
#include "tierRules.h"

namespace {
Tier::State reached(int64_t have, int64_t need) { return have >= need ? Tier::ready : Tier::ahead; }

// Ids count from 1; what stands behind a gap isn't on offer.
template <class Rows, class Act>
void eachInOrder(const Rows& rows, Act act) {
    int next = 1;
    for (const auto& [id, row] : rows)
        if (id == next++)
            act(row);
        else
            break;
}

// ---- Within the activity's time

Tiers topUp(const Activity& activity, const Taker& taker) {
    constexpr int hundredths = 100;
    const auto have = activity.pay.amount / hundredths;
    Tiers tiers;
    if (const auto* rows = taker.tables.cfg_activity_sumpay.find(activity.pay.type))
        eachInOrder(*rows, [&](const auto& row) {
            tiers.push_back({row.id, row.award, reached(have, row.sum), row.sum, have});
        });
    return tiers;
}

Tiers bigTopUp(const Activity& activity, const Taker& taker) {
    const auto have = activity.pay.amount;
    Tiers tiers;
    if (const auto* rows = taker.tables.cfg_activity_limitbigpay.find(taker.currency))
        eachInOrder(*rows, [&](const auto& row) {
            tiers.push_back({row.id, row.awards, reached(have, row.sum), row.sum, have});
        });
    return tiers;
}

// Fetched one after the other: what stands before one that was fetched is gone.
Tiers limitedTopUp(const Activity& activity, const Taker& taker) {
    const auto have = activity.pay.amount;
    int last = 0;
    for (const auto& fetched : from<std::vector<FetchedTier>>(activity.info)) last = std::max(last, fetched.cfgid);
    Tiers tiers;
    for (const auto& [id, row] : taker.tables.cfg_activity_limitsumpay) {
        const auto state = id <= last ? Tier::missed : id == last + 1 ? reached(have, row.sum) : Tier::ahead;
        tiers.push_back({id, {row.award}, state, row.sum, have});
    }
    return tiers;
}

Tiers spentByAll(const Activity& activity, const Taker& taker) {
    Tiers tiers;
    eachInOrder(taker.tables.cfg_activity_anniversary, [&](const auto& row) {
        tiers.push_back({row.id, row.awards, reached(activity.all, row.money), row.money, activity.all});
    });
    return tiers;
}

// ---- Day by day

constexpr int allDays = 0;  // the key of their prize

Tiers topUpInARow(const Activity& activity, const Taker& taker) {
    const auto& rows = taker.tables.cfg_activity_continuepay_day;
    const int today = dayOf(activity, taker);
    Tiers tiers;
    for (const auto& [day, row] : rows) {
        const auto& own = activity.continuepay;
        const auto before = size_t(day) <= activity.days.size() ? activity.days[size_t(day - 1)] : 0;
        auto& tier = tiers.emplace_back(Tier{.key = day, .awards = row.awards, .need = row.money});
        tier.have = day == today ? own.money : before;
        if (day < today)
            tier.state = tier.have >= tier.need ? Tier::fetched : Tier::missed;  // by mail, if not by hand
        else if (day == today)
            tier.state = own.dayFetchTs > 0 ? Tier::fetched : reached(tier.have, tier.need);
    }
    return tiers;
}

void rewardDayInARow(Activity& activity, const Tier& tier, int64_t now) {
    auto& own = activity.continuepay;
    (tier.key == allDays ? own.daysFetchTs : own.dayFetchTs) = now;
}

Tiers dailyTopUp(const Activity& activity, const Taker& taker) {
    const auto awards = split(activity.daycharge.awards, "|");
    const auto fetched = from<std::vector<int>>(activity.fetch);
    const auto have = activity.daycharge.money;
    Tiers tiers;
    eachInOrder(taker.tables.cfg_activity_daycharge, [&](const auto& row) {
        const auto place = size_t(row.id - 1);
        tiers.push_back({.key = row.id,
                         .awards = place < awards.size() ? from<Awards>(awards[place]) : Awards(),
                         .state = place < fetched.size() && fetched[place] ? Tier::fetched
                                  : have > 0                               ? reached(have, row.money)
                                                                           : Tier::ahead,
                         .need = row.money,
                         .have = have});
    });
    return tiers;
}

void rewardDailyTopUp(Activity& activity, const Tier& tier, int64_t) {
    auto fetched = from<std::vector<int>>(activity.fetch);
    fetched.resize(std::max(fetched.size(), size_t(tier.key)));
    fetched[size_t(tier.key - 1)] = 1;
    activity.fetch.clear();
    for (const int flag : fetched) activity.fetch += (activity.fetch.empty() ? "" : ",") + std::to_string(flag);
}

// Two rewards of the player's choice for one of the top-ups. Each is a tier that needs the top-up's fee.
Tiers singleTopUp(const Activity& activity, const Taker& taker) {
    constexpr int choices = 2;
    Tiers tiers;
    for (const auto& offer : activity.oneChargeNew) {
        const bool otherChosen = std::ranges::any_of(
            activity.oneChargeNew, [&](const auto& other) { return &other != &offer && other.picks() > 0; });
        const bool open = offer.chargeTs > 0 && !otherChosen && offer.picks() < choices;
        if (const auto* rows = taker.tables.cfg_activity_onecharge_new.find(offer.currency, offer.fee))
            eachInOrder(*rows, [&](const auto& row) {
                const auto state = offer.hasPicked(row.id) ? Tier::fetched : open ? Tier::ready : Tier::ahead;
                tiers.push_back({row.id, {row.awards}, state, offer.fee, offer.chargeTs > 0 ? offer.fee : 0});
            });
    }
    return tiers;
}

void choose(Activity& activity, const Tier& tier, int64_t) {
    for (auto& offer : activity.oneChargeNew)
        if (offer.fee == tier.need) offer.fetchId = offer.fetchId * 10 + tier.key;
}
}  // namespace

int dayOf(const Activity& activity, const Taker& taker) {
    constexpr int64_t dayLong = 86'400, fiveHours = 5 * 3600;
    const auto first = gameDay(activity.sts - activity.sts % dayLong + fiveHours);
    const auto day = (gameDay(taker.now) - first) / dayLong + 1;
    return int(std::min<int64_t>(day, std::ssize(taker.tables.cfg_activity_continuepay_day)));
}

Tier prizeForAllDays(const Activity& activity, const Taker& taker) {
    const auto days = topUpInARow(activity, taker);
    const int today = dayOf(activity, taker);
    Tier prize{.key = allDays, .need = std::ssize(days)};
    if (const auto* row = taker.tables.cfg_activity_continuepay_days.find(int(days.size())))
        prize.awards = {row->awards};
    for (const auto& day : days) {
        if (day.key > today) break;
        if (day.have >= day.need)
            ++prize.have;
        else if (day.key < today)
            prize.have = 0;
    }
    prize.state = activity.continuepay.daysFetchTs > 0 ? Tier::fetched : reached(prize.have, prize.need);
    return prize;
}

const std::vector<TierRule> topUpTiers = {
    {ActivityId::topUp, "", topUp},
    {ActivityId::limitedTopUp, "", limitedTopUp},
    {ActivityId::topUpInARow, "activity_continuepay", topUpInARow, rewardDayInARow},
    {ActivityId::spentByAll, "activity_anniversary", spentByAll},
    {ActivityId::bigTopUp, "activity_limitbigpay", bigTopUp},
    {ActivityId::dailyTopUp, "activity_daycharge", dailyTopUp, rewardDailyTopUp},
    {ActivityId::oneOfTwo, "activity_onecharge_new", singleTopUp, choose},
};
