#pragma once
#include "tables/Table.h"

// An order of generals that the player has saved.
struct QueueRecord {
    int pos = 0;  // 1 to 6; 0 is the default order
    std::vector<int> gids;
    std::string name;
    RECORD(pos, gids, name)
};

struct QueueTable : Table<&QueueRecord::pos> {};
