#pragma once
#include "tables/Table.h"

struct EquipRecord {
    int64_t id = 0;
    int equip = 0;  // of `cfg_equip`
    int ugid = 0;   // the general who wears it; 0 in the bag
    int level = 0;
    int frontLv = 0;  // before a demotion
    RECORD(id, equip, ugid, level, frontLv)
};

struct EquipTable : Table<&EquipRecord::id> {};
