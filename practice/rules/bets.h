#pragma once
#include "practice/World.h"

namespace practice {
struct Contest;

constexpr size_t fewestToBet = 6;              // lords who still stand
std::vector<int64_t> fallenCamps(Room& room);  // the first one in front
void settleBets(World& world, Contest& contest);
}  // namespace practice
