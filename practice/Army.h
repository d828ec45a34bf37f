#pragma once
#include "game/store/records/generals.h"
#include "game/store/records/items.h"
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
