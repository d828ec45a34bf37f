#pragma once
#include "tables/Table.h"

struct ItemStack {
    int itemid = 0;
    int64_t amount = 0;
    RECORD(itemid, amount)
};

// Items that are gone after a while.
struct TimedStack {
    int64_t id = 0;
    int itemid = 0;
    int64_t amount = 0;
    int64_t ts = 0;
    RECORD(id, itemid, amount, ts)
};

// How often an item was used today.
struct ItemUse {
    int itemid = 0;
    int times = 0;
    RECORD(itemid, times)
};

struct ItemTable : Table<&ItemStack::itemid> {};
struct TimedTable : Table<&TimedStack::id> {};
struct ItemUseTable : Table<&ItemUse::itemid> {};
