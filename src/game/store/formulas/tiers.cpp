#include "tiers.h"

#include <algorithm>

#include "tierRules.h"

namespace {
template <class Wanted>
const TierRule* ruleBy(Wanted TierRule::*field, const Wanted& wanted) {
    for (const auto* rules : {&freeTiers, &topUpTiers})
        for (const auto& rule : *rules)
            if (rule.*field == wanted) return &rule;
    return nullptr;
}

Tiers tiersBy(const TierRule& rule, const Activity& activity, const Taker& taker) {
    auto tiers = rule.tiers(activity, taker);
    const bool daily = rule.activity == ActivityId::twiceADay;  // ahead again as soon as its hour is over
    for (const auto& [id, key, time] : from<std::vector<FetchedTier>>(activity.info)) {
        const bool yesterday = daily && time > 1 && time < gameDay(taker.now);
        for (auto& tier : tiers)
            if (tier.key == key && !yesterday && !(daily && tier.state == Tier::ahead)) tier.state = Tier::fetched;
    }
    return tiers;
}

const TierRule* ruleOfDot(const Activity& activity, int64_t now) {
    if (activity.table.empty() || standsAlone(activity.id) || !activity.isOn(now)) return nullptr;
    return ruleBy(&TierRule::table, activity.table);
}

// Tasks are fetched by a call of their own.
bool hasFinishedTasks(const Activeness& tasks) {
    return std::ranges::any_of(tasks.fix, &ActiveTask::isReady) ||
           (!tasks.isFull() && std::ranges::any_of(tasks.rand, &ActiveTask::isReady));
}
}  // namespace

std::vector<Tier> tiersOf(const Activity& activity, const Taker& taker) {
    const auto* rule = ruleBy(&TierRule::activity, activity.id);
    return rule ? tiersBy(*rule, activity, taker) : Tiers();
}

bool isDue(const Activity& activity, const Taker& taker) {
    const auto* rule = ruleOfDot(activity, taker.now);
    if (!rule) return false;
    const auto tiers = tiersBy(*rule, activity, taker);
    return std::ranges::count(tiers, Tier::ready, &Tier::state) ||
           (rule->activity == ActivityId::activeness && hasFinishedTasks(activity.activite));
}

int64_t nextDue(const Activity& activity, const Taker& taker) {
    if (taker.now <= activity.sts) {  // it may bring something at once when it begins
        auto first = taker;
        first.now = activity.sts + 1;
        return isDue(activity, first) ? first.now : nextDue(activity, first);
    }
    const auto* rule = ruleOfDot(activity, taker.now);
    int64_t next = 0;
    if (!rule) return next;
    for (const auto& tier : tiersBy(*rule, activity, taker))
        if (tier.due > taker.now && tier.due < activity.ets && (!next || tier.due < next)) next = tier.due;
    return next;
}

void setFetched(Activity& activity, const Tier& tier, int64_t now) {
    const auto* rule = ruleBy(&TierRule::activity, activity.id);
    if (rule && rule->setFetched) return rule->setFetched(activity, tier, now);
    if (!activity.info.is_array()) activity.info = Json::array();
    activity.info.push_back(toJson(FetchedTier{activity.id, tier.key, now}));
}
