#pragma once
#include "game/store/records/chats.h"
#include "practice/RoomMap.h"

namespace practice {
void sayInRoom(Player& lord, const std::string& text);
void share(Player& me, ChatMessage report, bool withAll, const std::vector<int64_t>& friends);
void meet(Room& room, Player& rival, int cities);  // he talks now and then, and looks for an ally
}  // namespace practice
