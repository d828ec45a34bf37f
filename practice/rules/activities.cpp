#include "activities.h"

#include <algorithm>
#include <chrono>

#include "game/store/records/lords.h"
#include "practice/Letters.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"
#include "tables/Table.h"

namespace practice {
namespace {
constexpr int64_t dayLong = 86'400;

struct OwnActivities {
    Table<&Activity::id> all;
    std::map<int, int64_t> counted;  // the day on which each was asked for last
    RECORD(all, counted)
};

std::map<int, Count>& counts() {
    static std::map<int, Count> all;
    return all;
}
std::map<int, Post>& posts() {
    static std::map<int, Post> all;
    return all;
}

int64_t thisYear(int date, int64_t now) {
    using namespace std::chrono;
    const year_month_day today(floor<days>(sys_seconds(seconds(now))));
    const auto begin = sys_days(today.year() / (date / 100) / (date % 100));
    return gameDay(sys_seconds(begin).time_since_epoch().count());
}

// The latest time that has begun.
int64_t beginOf(const Appointment& event, Player& me) {
    if (event.every == once) return gameDay(me.role().createTs);
    if (event.every == yearly) return thisYear(event.first, me.world.now());
    const auto monday = gameDay(4 * dayLong);  // the first one of 1970
    const auto days = (gameDay(me.world.now()) - monday) / dayLong - event.first;
    return monday + (days / event.every * event.every + event.first) * dayLong;
}

// Mails what was left over on the last day that was counted.
void post(Player& me, Activity& own, int64_t lastDay) {
    auto taker = takerOf(me);
    taker.now = lastDay + dayLong - 1;
    if (const auto special = posts().find(own.id); special != posts().end()) return special->second(me, own, taker);
    postReady(me, own, tiersOf(own, taker), taker);
}

Activity* ownOf(Player& me, const Appointment& event) {
    constexpr int64_t hour = 3600;
    const auto now = me.world.now(), firstDay = beginOf(event, me), end = firstDay + event.lasting * dayLong;
    const auto begin = firstDay + event.hour * hour;
    auto& book = me.the<OwnActivities>();
    auto* last = event.posts ? book.all.find(event.id) : nullptr;
    const auto lastDay = book.counted[event.id];
    if (last && lastDay < gameDay(now)) post(me, *last, lastDay);
    // Office points can still be seen for a day.
    if (now < begin || now >= end + (event.id == ActivityId::officePoints ? dayLong : 0)) return nullptr;

    auto& own = book.all.update({{"id", event.id}});
    const auto before = std::exchange(book.counted[event.id], gameDay(now));
    const bool newDay = own.sts != begin || before < gameDay(now);
    if (own.sts != begin)
        own = {.id = event.id,
               .open = 1,
               .sts = begin,
               .ets = end,
               .sort = int(&event - calendar.data()) + 1,
               .title = event.title,
               .timeLimit = event.limited,
               .table = event.table,
               .info = Json::array()};
    if (const auto count = counts().find(event.id); count != counts().end()) count->second(me, own, newDay);
    return &own;
}
}  // namespace

Counts::Counts(int activity, Count count) { counts()[activity] = count; }
Posts::Posts(int activity, Post post) { posts()[activity] = post; }

void postReady(Player& me, Activity& own, const std::vector<Tier>& tiers, const Taker& atDayEnd) {
    Awards left;
    for (const auto& tier : tiers) {
        if (tier.state != Tier::ready) continue;
        setFetched(own, tier, atDayEnd.now);
        left.insert(left.end(), tier.awards.begin(), tier.awards.end());
    }
    if (!left.empty()) write(me, own.title, "您有未領取的活動獎勵，請查收附件。", left);
}

std::vector<Activity*> activitiesOf(Player& me) {
    std::vector<Activity*> on;
    for (const auto& event : calendar)
        if (auto* own = ownOf(me, event)) on.push_back(own);
    return on;
}

bool isNewYear(int64_t now) {
    const auto& event = *std::ranges::find(calendar, ActivityId::newYear, &Appointment::id);
    const auto begin = thisYear(event.first, now);
    return begin < now && now < begin + event.lasting * dayLong;
}

Activity& activityOf(Player& me, int id) {
    const auto event = std::ranges::find(calendar, id, &Appointment::id);
    auto* own = event == calendar.end() ? nullptr : ownOf(me, *event);
    if (!own || !own->isOn(me.world.now())) refuse("活動已結束");
    return *own;
}

// ---- What they bring

Taker takerOf(Player& me) {
    constexpr int mainland = 2;  // as the desktop's build counts
    return {.tables = tables(), .now = me.world.now(), .office = me.role().office, .currency = mainland};
}

const Tier* findTier(const std::vector<Tier>& tiers, int key) {
    const auto found = std::ranges::find(tiers, key, &Tier::key);
    return found == tiers.end() ? nullptr : &*found;
}

std::vector<RewardRecord> payOut(Player& me, Activity& activity, const Tier* tier) {
    if (!tier || tier->state != Tier::ready) refuse("沒有可領取的獎勵");
    setFetched(activity, *tier, me.world.now());
    return grant(me, tier->awards);
}
}  // namespace practice
