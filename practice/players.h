#pragma once
#include "World.h"

namespace practice {
constexpr bool isRival(int64_t uid) { return uid < World::firstId; }  // a lord whom the server plays itself

// Everybody else who has ever logged in.
inline std::vector<Player*> everyPlayer(World& world) {
    std::vector<Player*> all;
    for (auto known = world.players.lower_bound(World::firstId); known != world.players.end(); ++known)
        all.push_back(&known->second);
    return all;
}

// Those of them who are there now, with a lord of their own.
inline std::vector<Player*> presentPlayers(World& world) {
    auto present = everyPlayer(world);
    std::erase_if(present, [](Player* player) { return !player->line || !player->role().uid; });
    return present;
}
}  // namespace practice
