#pragma once
#include "tables/Table.h"

// A membership card.
struct VipRecord {
    int vipId = 0;  // 101 ordinary, 102 supreme
    int64_t endTs = 0;
    int64_t fetchTs = 0;  // 0 while today's reward waits
    RECORD(vipId, endTs, fetchTs)
};

struct VipTable : Table<&VipRecord::vipId> {};
