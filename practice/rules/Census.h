#pragma once
#include "practice/Room.h"

namespace practice {
// What becomes of a room's soldiers, counted times 100. Those raised and not lost are still there.
struct Census {
    int64_t raised = 0;
    int64_t fallen = 0;
    int64_t dismissed = 0;  // sent home: a lord has given up, or there was no place for them
    RECORD(raised, fallen, dismissed)
};
extern template Census& Kept::the();

int64_t soldiersIn(Room& room);  // counted one by one, in cities, with generals and on the roads
}  // namespace practice
