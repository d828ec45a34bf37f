#pragma once
#include "practice/RoomMap.h"

namespace practice {
// In the emperor's contest the weakest camps give up one by one, so that watchers can bet on who falls next.
bool isOutrun(Room& room, int64_t camp);
}  // namespace practice
