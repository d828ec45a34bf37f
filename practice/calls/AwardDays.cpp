#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/activities.h"

// What brings gifts for coming and staying.
namespace practice {
namespace {

int daysSince(const Activity& activity, Player& me) {
    return int((gameDay(me.world.now()) - activity.sts) / 86'400) + 1;
}

// Days rewarded, days on which the player came, and whether the first sheet is full. He has come every day.
const Counts logins(ActivityId::calendar, [](Player& me, Activity& own, bool) {
    auto days = from<std::vector<int>>(own.info);
    days.resize(3);
    days[1] = daysSince(own, me);
    own.info = days;
});

const Counts firstWeek(ActivityId::firstWeek, [](Player&, Activity& own, bool) { own.serverNew = own.sts; });

const Counts twiceADay(ActivityId::twiceADay, [](Player&, Activity& own, bool newDay) {
    if (newDay) own.info = Json::array();
});

// ---- Time online

struct Presence {
    int64_t seen = 0, today = 0, day = 0;
    RECORD(seen, today, day)
};

const Counts timeOnline(ActivityId::timeOnline, [](Player& me, Activity& own, bool newDay) {
    if (newDay) own.info = Json::array();
    own.time = me.the<Presence>().today;
    own.loginTs = me.world.now();
});
}  // namespace

EACH_SECOND(Award, countPresence) {
    const auto now = world.now();
    for (auto* player : everyPlayer(world)) {
        auto& [seen, today, day] = player->the<Presence>();
        if (std::exchange(day, gameDay(now)) < gameDay(now)) today = 0;
        if (seen && player->line) today += now - seen;
        seen = player->line ? now : 0;
    }
}

CALL(Award, getLoginActAward, Player& me) {
    auto& calendar = activityOf(me, ActivityId::calendar);
    const auto tiers = tiersOf(calendar, takerOf(me));
    const auto next = std::ranges::find(tiers, Tier::ready, &Tier::state);
    return payOut(me, calendar, next == tiers.end() ? nullptr : &*next).front();
}
}  // namespace practice
