#pragma once
#include "core/records.h"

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

struct EquipRecord {
    int64_t id = 0;
    int equip = 0;  // of `cfg_equip`
    int ugid = 0;   // the general who wears it; 0 in the bag
    int level = 0;
    int frontLv = 0;  // before a demotion
    RECORD(id, equip, ugid, level, frontLv)
};

// What a player was given; a negative amount is a cost.
struct RewardRecord {
    int itemid = 0;
    int64_t amount = 0;
    int gid = 0;     // above 0: that general's souls
    int64_t id = 0;  // of the piece of equipment, the general or the timed stack
    int64_t ts = 0;  // when a timed stack ends
    RECORD(itemid, amount, gid, id, ts)
};

// A chest won in a room, which opens after some days.
struct VictoryChestRecord {
    int64_t id = 0;
    int pos = 0;           // its slot, 1 to 4; below 0 without one
    int boxId = 0;         // of `cfg_victorybox`
    int64_t sts = 0;       // since when it has been counting down; 0 not yet, -1 it can be opened
    int64_t costTime = 0;  // seconds counted before
    RECORD(id, pos, boxId, sts, costTime)
};
