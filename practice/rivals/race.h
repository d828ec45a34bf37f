#pragma once
#include "practice/RoomMap.h"

namespace practice {
// For the throne ever fewer camps hold out, so that those who only look on can bet on who falls next.
bool isOutrun(Room& room, int64_t camp);
}  // namespace practice
