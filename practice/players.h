#pragma once
#include "World.h"

namespace practice {
constexpr bool isRival(int64_t uid) { return uid < World::firstId; }  // a lord whom the server plays itself

std::vector<Player*> everyPlayer(World& world);     // all who have ever logged in, without the rivals
std::vector<Player*> presentPlayers(World& world);  // those of them who are there now, with a lord of their own
}  // namespace practice
