#pragma once
#include "practice/Room.h"
#include "tables/Headcount.h"

namespace practice {
// What becomes of a room's soldiers. Those raised and not lost are still there.
struct Census {
    Headcount raised;
    Headcount fallen;
    Headcount dismissed;  // sent home: a lord has given up, or there was no place for them
    RECORD(raised, fallen, dismissed)
};
extern template Census& Kept::the();

Headcount soldiersIn(Room& room);  // counted one by one, in cities, with generals and on the roads
}  // namespace practice
