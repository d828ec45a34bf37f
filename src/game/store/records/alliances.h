#pragma once
#include "core/records.h"

// On how bad terms the player is with another one of the room.
struct HostilityRecord {
    int64_t uid = 0;
    int hostile = 0;
    RECORD(uid, hostile)
};

// What the ally has written.
struct SupportMessage {
    int64_t sendTs = 0;
    std::string msg;
    int64_t readTs = 0;  // 0 while it is new
    RECORD(sendTs, msg, readTs)
};

struct SupportQuota {
    int times = 0;  // how often the player may still write today
    RECORD(times)
};
