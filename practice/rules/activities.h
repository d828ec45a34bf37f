#pragma once
#include "game/store/formulas/tiers.h"
#include "game/store/records/RewardRecord.h"
#include "practice/World.h"

namespace practice {
// All that is on for a player now, with what it has counted and paid out of it so far. `calendar.cpp` tells when.
std::vector<Activity*> activitiesOf(Player& me);
Activity& activityOf(Player& me, int id);  // refuses if it isn't on

bool isNewYear(int64_t now);  // when marches take half the time

Taker takerOf(Player& me);
// Pays out a tier, or refuses. Both sides write it down alike, by `setFetched`.
std::vector<RewardRecord> payOut(Player& me, Activity& activity, const Tier* tier);
const Tier* findTier(const std::vector<Tier>& tiers, int key);

// What an activity counts of a player is looked up here before anybody asks for it:
//     static const Counts online(ActivityId::timeOnline, [](Player& me, Activity& own, bool newDay) { ... });
// The game's day begins at five; the first one begins with the activity.
using Count = void (*)(Player& me, Activity& own, bool newDay);
struct Counts {
    Counts(int activity, Count count);
};

// If an activity is marked with `posts`, what was ready and wasn't fetched comes by mail as soon as the day is over. An
// activity can mail something else instead:
//     static const Posts prizes(ActivityId::rookieRanking, [](Player& me, Activity& own, const Taker&) { ... });
using Post = void (*)(Player& me, Activity& own, const Taker& atDayEnd);
void postReady(Player& me, Activity& own, const std::vector<Tier>& tiers, const Taker& atDayEnd);
struct Posts {
    Posts(int activity, Post post);
};

// When it is on: from day `first` of every so many days, for so many days.
struct Appointment {
    int id;
    const char *title, *table;  // the table names the rule of its red dot
    int every, first, lasting;
    bool limited = false;
    int hour = 0;        // how long after five it begins on its first day
    bool posts = false;  // what a day has left comes by mail
};
// In place of `every`: from the player's own first day on, or each year from a date, such as 126, the 26th of January.
constexpr int once = 0, yearly = -1;
extern const std::vector<Appointment> calendar;
}  // namespace practice
