#include <algorithm>

#include "game/store/records/itemClass.h"
#include "tables/Tables.h"
#include "tierRules.h"

namespace {
constexpr int64_t hour = 3600, dayLong = 24 * hour;

// ---- For coming

// After the first thirty days, the next thirty come round again and again.
struct Calendar {
    static constexpr int sheet = 30;
    int taken, come, first;  // days that were rewarded, days that the player came, the day before this sheet

    explicit Calendar(const Json& info) {
        auto days = from<std::vector<int>>(info);
        days.resize(3);
        taken = days[0];
        come = days[1];
        first = days[2] ? sheet : 0;
    }
    int takenHere() const { return first ? std::max(0, taken - sheet) % sheet : taken; }
};

Tiers calendar(const Activity& activity, const Taker& taker) {
    const Calendar days(activity.info);
    Tiers tiers;
    for (int day = 1; day <= Calendar::sheet; ++day) {
        const auto* gift = taker.tables.cfg_login.find(days.first + day);
        if (!gift) break;
        const bool isNext = day - 1 == days.takenHere() && days.taken < days.come;
        tiers.push_back({.key = gift->day,
                         .awards = {{gift->itemid, gift->count}},
                         .state = day <= days.takenHere() ? Tier::fetched
                                  : isNext                ? Tier::ready
                                                          : Tier::ahead});
    }
    return tiers;
}

void turnCalendar(Activity& activity, const Tier&, int64_t) {
    const Calendar before(activity.info);
    const int taken = before.taken + 1;
    activity.info = {taken, before.come, int(before.first || taken % Calendar::sheet == 0)};
}

Tiers firstWeek(const Activity& activity, const Taker& taker) {
    const auto today = (taker.now - activity.serverNew + dayLong - 1) / dayLong;
    Tiers tiers;
    for (const auto& [day, gifts] : taker.tables.cfg_activity_7days)
        tiers.push_back({.key = day,
                         .awards = gifts.award,
                         .state = day == today  ? Tier::ready
                                  : day < today ? Tier::missed
                                                : Tier::ahead});
    return tiers;
}

Tiers twiceADay(const Activity&, const Taker& taker) {
    constexpr int noon = 12, evening = 20;
    const auto second = (taker.now + 8 * hour) % dayLong;  // of the day in China
    const auto begins = [](int gift) { return (gift == 1 ? noon : evening) * hour; };
    const auto isOpen = [&](int gift) { return second / hour == begins(gift) / hour; };
    Tiers tiers;
    for (const auto& [id, gift] : taker.tables.cfg_activity_gold) {
        const auto wait = (begins(id) - second + dayLong) % dayLong;
        tiers.push_back({.key = id,
                         .awards = {gift.award},
                         .state = isOpen(id) ? Tier::ready : Tier::ahead,
                         .due = isOpen(id == 1 ? 2 : 1) ? taker.now + wait : 0});
    }
    return tiers;
}

// ---- For staying

Tiers timeOnline(const Activity& activity, const Taker& taker) {
    Tiers tiers;
    int64_t due = activity.loginTs - activity.time + 1;  // a second after the full time
    for (const auto& [minute, gift] : taker.tables.cfg_activity_online) {
        due += minute * 60;
        tiers.push_back(
            {.key = minute, .awards = {gift.award}, .state = taker.now < due ? Tier::ahead : Tier::ready, .due = due});
    }
    return tiers;
}

// ---- For playing

Tiers rookieTasks(const Activity& activity, const Taker& taker) {
    const auto& tables = taker.tables;
    const auto done = from<std::vector<RookieTask>>(activity.info);
    Tiers tiers;
    for (const auto& [id, task] : activity.before ? tables.cfg_activity_rookie : tables.cfg_activity_rookie_new) {
        auto& tier = tiers.emplace_back(Tier{.key = id, .awards = {task.award}});
        const auto own = std::ranges::find(done, id, &RookieTask::taskid);
        if (own == done.end()) continue;
        if (own->fetch)
            tier.state = Tier::fetched;
        else if (own->finish && activity.day >= id)
            tier.state = Tier::ready;
    }
    return tiers;
}

void rewardRookie(Activity& activity, const Tier& tier, int64_t now) {
    auto tasks = from<std::vector<RookieTask>>(activity.info);
    for (auto& task : tasks)
        if (task.taskid == tier.key) task.fetch = now;
    activity.info = toJson(tasks);
}

Tiers growthFund(const Activity& activity, const Taker& taker) {
    constexpr std::pair<int, int> goldOf[] = {{3, 500}, {4, 500}, {5, 600}, {6, 600}, {7, 700}, {8, 700}};
    Tiers tiers;
    for (const auto& [office, gold] : goldOf)
        tiers.push_back({.key = office,
                         .awards = {{Item::money, gold}},
                         .state = activity.fundInfo.isPaid() && office <= taker.office ? Tier::ready : Tier::ahead});
    return tiers;
}

Tiers preparation(const Activity& activity, const Taker& taker) {
    Tiers tiers;
    for (const auto& own : activity.prepare) {
        const auto* task = taker.tables.cfg_activity_prepare.find(own.aid);
        if (!task) continue;
        tiers.push_back({.key = own.aid,
                         .awards = {task->award},
                         .state = own.times < task->times ? Tier::ahead
                                  : own.receiveTs > 0     ? Tier::fetched
                                                          : Tier::ready,
                         .need = task->times,
                         .have = own.times});
    }
    return tiers;
}

void rewardPreparation(Activity& activity, const Tier& tier, int64_t now) {
    for (auto& task : activity.prepare)
        if (task.aid == tier.key) task.receiveTs = now;
}

Tiers wheelTurns(const Activity& activity, const Taker& taker) {
    const auto& [turns, fetched] = activity.turntable;
    const auto rewarded = split(fetched, ";");
    Tiers tiers;
    for (const auto& [time, row] : taker.tables.cfg_activity_turntable_time)
        tiers.push_back({.key = time,
                         .awards = {row.awards},
                         .state = std::ranges::count(rewarded, std::to_string(time)) ? Tier::fetched
                                  : turns >= time                                    ? Tier::ready
                                                                                     : Tier::ahead,
                         .need = time,
                         .have = turns});
    return tiers;
}

void rewardTurns(Activity& activity, const Tier& tier, int64_t) {
    auto& fetched = activity.turntable.fetchTime;
    fetched += (fetched.empty() ? "" : ";") + std::to_string(tier.key);
}

Tiers activeness(const Activity& activity, const Taker& taker) {
    auto points = activity.activite.point;
    Tiers tiers;
    for (const auto& [id, row] : taker.tables.cfg_activity_active_point)
        tiers.push_back({.key = id,
                         .awards = {row.award},
                         .state = points.fetched(id)          ? Tier::fetched
                                  : points.point >= row.point ? Tier::ready
                                                              : Tier::ahead,
                         .need = row.point,
                         .have = points.point});
    return tiers;
}

void rewardPoints(Activity& activity, const Tier& tier, int64_t now) {
    activity.activite.point.fetched(tier.key) = now;
}

Tiers film(const Activity& activity, const Taker& taker) {
    const auto shown = filmOf(activity, taker.tables);
    const bool fetched = activity.info.is_array() && !activity.info.empty();
    return {{.key = shown.id, .awards = shown.award, .state = fetched ? Tier::fetched : Tier::ready}};
}

void rewardFilm(Activity& activity, const Tier&, int64_t now) {
    if (activity.info.is_object()) activity.film = activity.info;
    activity.info = Json::array({toJson(FetchedTier{activity.id, 1, now})});
}
}  // namespace

CfgActivityTv filmOf(const Activity& activity, const Tables& tables) {
    if (activity.inList != 1) return from<CfgActivityTv>(activity.info.is_object() ? activity.info : activity.film);
    const auto* row = tables.cfg_activity_tv.find(1);
    return row ? *row : CfgActivityTv();
}

const std::vector<TierRule> freeTiers = {
    {ActivityId::calendar, "login", calendar, turnCalendar},
    {ActivityId::firstWeek, "activity_7days", firstWeek},
    {ActivityId::timeOnline, "activity_online", timeOnline},
    {ActivityId::twiceADay, "activity_gold", twiceADay},
    {ActivityId::rookieTasks, "activity_rookie", rookieTasks, rewardRookie},
    {ActivityId::growthFund, "activity_fund", growthFund},
    {ActivityId::preparation, "", preparation, rewardPreparation},
    {ActivityId::wheel, "", wheelTurns, rewardTurns},
    {ActivityId::activeness, "activity_active", activeness, rewardPoints},
    {ActivityId::film, "activity_tv", film, rewardFilm},
};
