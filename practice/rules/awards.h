#pragma once
#include "practice/RoomMap.h"

namespace practice {
void reward(Room& room, RoomRole& ended);  // for how his match has ended; the record tells him what he got
}
