#pragma once
#include "core/records.h"

// What a reward gives or a purchase costs; in the tables "1,500" or, for several, "1,500;302,2".
struct Award {
    int itemid = 0;
    int amount = 0;
    RECORD(itemid, amount)
};
using Awards = std::vector<Award>;
