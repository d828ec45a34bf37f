#pragma once
#include "practice/RoomMap.h"

namespace practice {
void sayInRoom(Player& lord, const std::string& text);
void meet(Room& room, Player& rival, int cities);  // he talks now and then, and looks for an ally
}  // namespace practice
