#pragma once
#include "Kept.h"
#include "game/store/records/items.h"
#include "game/store/records/memberships.h"
#include "game/store/records/tasks.h"

namespace practice {
// What a player owns and has done outside the rooms.
struct Belongings {
    ItemTable items;
    TimedTable timed;
    ItemUseTable used;  // today
    VipTable cards;
    TaskInfo tasks;
    RECORD(items, timed, used, cards, tasks)
};
extern template Belongings& Kept::the();

// The gold that was spent, by the day of the game.
struct Spending {
    std::map<int64_t, int64_t> days;
    RECORD(days)
};
}  // namespace practice
