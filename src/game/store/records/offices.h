#pragma once
#include "core/records.h"

// That an office's gift was fetched.
struct OfficeGiftRecord {
    int office = 0;
    int64_t fetchTs = 0;
    RECORD(office, fetchTs)
};

// A line of the ranking, the first on top.
struct RankEntry {
    int64_t uid = 0;
    std::string uname;
    int level = 0, office = 1, officePoint = 0;
    RECORD(uid, uname, level, office, officePoint)
};
