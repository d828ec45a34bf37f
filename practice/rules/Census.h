#pragma once
#include "practice/Room.h"
#include "tables/Headcount.h"

namespace practice {
// Counts a room's soldiers, as a check: those raised and not lost must still be there.
struct Census {
    Headcount raised;
    Headcount fallen;
    Headcount dismissed;  // sent home: a lord has given up, or there was no place for them
    RECORD(raised, fallen, dismissed)
};
extern template Census& Kept::the();

Headcount soldiersIn(Room& room);  // counted one by one, in cities, with generals and on the roads
}  // namespace practice
