#pragma once
#include "Kept.h"

namespace practice {
class Player;
class World;

// One match on a map of its own. Who plays in it has its id in `Role::rid`.
class Room : public Kept {
public:
    Room(World& world, int64_t rid) : world(world), rid(rid) {}

    std::vector<Player*> players();
    void push(const std::string& handler, const Json& data);  // to all of them

    World& world;
    const int64_t rid;
};
}  // namespace practice
