#pragma once
#include "core/records.h"

// The times that a lord has taken his generals' stars back this month.
struct StarResets {
    int free = 0;      // those that cost nothing
    int resetNum = 1;  // the number of the next one
    RECORD(free, resetNum)
};
