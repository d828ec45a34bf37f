#pragma once
#include "core/records.h"

// Whether the law that limits what minors may spend holds here: it is Japan's.
bool limitsMinors();

// What the server knows of a player's age, and what has been counted toward the limit.
struct Minor {
    enum { undeclared, adult, minor };
    int type = undeclared;
    int fee = 0;
    RECORD(type, fee)

    bool mayBuy(int package) const;
};
