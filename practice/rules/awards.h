#pragma once
#include "practice/RoomMap.h"

namespace practice {
bool learn(RoleRecord& lord, int experience);  // as far as his office lets him rise; false: no further
void reward(Room& room, RoomRole& ended);      // for how his match has ended; the record tells him what he got
}  // namespace practice
