#include "players.h"

#include "game/store/records/lords.h"

namespace practice {
std::vector<Player*> everyPlayer(World& world) {
    std::vector<Player*> all;
    for (auto known = world.players.lower_bound(World::firstId); known != world.players.end(); ++known)
        all.push_back(&known->second);
    return all;
}

std::vector<Player*> presentPlayers(World& world) {
    auto present = everyPlayer(world);
    std::erase_if(present, [](Player* player) { return !player->line || !player->role().uid; });
    return present;
}
}  // namespace practice
