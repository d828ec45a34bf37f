#pragma once
#include "game/store/records/ActivityId.h"
#include "game/store/records/activities.h"
#include "gameDay.h"
#include "tables/activities.h"

struct Tables;

// What an activity brings comes in tiers: a gift for each day, a reward for so much gold, for a task. The page, its red
// dot and the server that pays it out all go by this one answer.
struct Tier {
    enum State { ahead, ready, fetched, missed };

    int key = 0;  // names the tier in the call that fetches it
    Awards awards;
    State state = ahead;
    int64_t need = 0, have = 0;  // what it asks for, such as gold, and how much of it there is
    int64_t due = 0;             // when it will be ready, if that only takes time
};

// The player it is for, and the time.
struct Taker {
    const Tables& tables;
    int64_t now;
    int office;
    int currency;  // 2 in mainland China, otherwise 1
};

std::vector<Tier> tiersOf(const Activity& activity, const Taker& taker);
void setFetched(Activity& activity, const Tier& tier, int64_t now);  // it has just been paid out

// Whether the player's red dot shows, and when that will be so by itself; 0 if it takes more than time.
bool isDue(const Activity& activity, const Taker& taker);
int64_t nextDue(const Activity& activity, const Taker& taker);

// For the activity that rewards a top-up on each of several days: the number of today, or of the last day once it is
// over.
int dayOf(const Activity& activity, const Taker& taker);
// The same activity's prize for all days. Its `have` counts the days in a row; after a missed day it starts from 0.
Tier prizeForAllDays(const Activity& activity, const Taker& taker);

// The film that the activity's page shows. One for this player alone comes in the activity's `info`.
CfgActivityTv filmOf(const Activity& activity, const Tables& tables);

// Some activities have a button and a dialog of their own.
constexpr bool standsAlone(int activity) {
    using namespace ActivityId;
    return activity == 9 || activity == limitedRecruit || activity == 11 || activity == festival || activity == tavern;
}
