#pragma once
#include "practice/RoomMap.h"

namespace practice {
void meet(Room& room, Player& rival, int cities);  // he talks now and then, and looks for an ally
}
