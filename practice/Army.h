#pragma once
#include "game/records/generals.h"
#include "game/records/items.h"
#include "tables/Table.h"

namespace practice {
// The generals of a player and what they wear.
struct Army {
    Table<&GeneralRecord::gid> generals;
    Table<&QueueRecord::pos> queues;
    Table<&EquipRecord::id> equips;
    RECORD(generals, queues, equips)
};
}  // namespace practice
