#pragma once
#include "tables/Table.h"

// An order of generals that the player has saved.
struct QueueRecord {
    int pos = 0;            // 1 to 6; 0 is the default order
    std::vector<int> gids;  // by place, 0 for an empty one
    std::string name;
    RECORD(pos, gids, name)
};

// The server's text has no id for an empty place, as in "12,,30".
inline void read(const Json& value, QueueRecord& order) {
    merge(order, value);
    const auto* gids = value.find("gids");
    if (!gids || !gids->is_string()) return;
    order.gids.clear();
    for (const auto& gid : split(gids->text(), ",")) read(Json(gid), order.gids.emplace_back());
}

struct QueueTable : Table<&QueueRecord::pos> {};
