#pragma once
#include "Kept.h"
#include "game/store/records/lords.h"

namespace practice {
class Line;
class World;

extern template RoleRecord& Kept::the();

// Whoever has ever logged in: what is kept of them, and the line to them while they play.
class Player : public Kept {
public:
    Player(World& world, int64_t uid) : world(world), uid(uid) {}

    RoleRecord& role() { return the<RoleRecord>(); }          // without a uid until it is created
    void push(const std::string& handler, const Json& data);  // such as "Role@upInfo"; lost while they are away

    World& world;
    const int64_t uid;
    std::shared_ptr<Line> line;
};
}  // namespace practice
