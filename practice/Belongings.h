#pragma once
#include "game/records/items.h"
#include "game/records/lords.h"
#include "game/records/tasks.h"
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
