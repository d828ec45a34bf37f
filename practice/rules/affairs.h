#pragma once
#include "practice/Room.h"

namespace practice {
// Now and then the people of a city want something of their lord, in the emperor's contest.
void raiseAffairs(Room& room);
}  // namespace practice
