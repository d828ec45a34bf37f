#pragma once
#include "game/store/records/items.h"
#include "game/store/records/lords.h"
#include "game/store/records/tasks.h"
#include "tables/Table.h"

namespace practice {
class Player;

// What a player owns and has done outside the rooms.
struct Belongings {
    Table<&ItemStack::itemid> items;
    Table<&TimedStack::id> timed;
    Table<&ItemUse::itemid> used;  // today
    Table<&VipRecord::vipId> cards;
    TaskInfo tasks;
    RECORD(items, timed, used, cards, tasks)
};

void endow(Player& player);  // with what everybody starts with
}  // namespace practice
