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
    std::vector<Player*> listeners();  // who plays or looks on, and hears of it now
    void push(const std::string& handler, const Json& data);
    // Most rooms have nobody who listens: what is told is only written down for somebody.
    void push(const std::string& handler, const Record auto& data) {
        if (remembers(handler) || !listeners().empty()) push(handler, Json(data));
    }

    World& world;
    const int64_t rid;

private:
    static bool remembers(const std::string& handler);
};
}  // namespace practice
