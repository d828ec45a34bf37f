#pragma once
#include "Kept.h"

namespace practice {
class Player;
class World;

// One match on a map of its own. Its players have its id in `Role::rid`.
class Room : public Kept {
public:
    Room(World& world, int64_t rid) : world(world), rid(rid) {}

    std::vector<Player*> players();
    std::vector<Player*> listeners();  // players and watchers who are online
    void push(const std::string& handler, const Json& data);
    // Most rooms have no listeners: then the data isn't even converted, unless the room's log keeps it.
    void push(const std::string& handler, const Record auto& data) {
        if (remembers(handler) || !listeners().empty()) push(handler, Json(data));
    }

    World& world;
    const int64_t rid;

private:
    static bool remembers(const std::string& handler);
};
}  // namespace practice
