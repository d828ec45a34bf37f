#pragma once
#include "game/store/formulas/production.h"
#include "practice/RoomMap.h"

namespace practice {
// What a lord gets from a city; of a camp each member gets as much.
Production yieldOf(Room& room, const RoomRole& lord, const RoomCityRecord& city);
void produce(Room& room);            // since the last time; the wounded heal too
Headcount reserveLimit(Room& room);  // of a city
}  // namespace practice
