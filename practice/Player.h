#pragma once
#include "Kept.h"

struct RoleRecord;

namespace practice {
class Line;
class World;

// A player who has ever logged in: his records, and his connection while he plays.
class Player : public Kept {
public:
    Player(World& world, int64_t uid) : world(world), uid(uid) {}

    RoleRecord& role();                                       // without a uid until it is created
    void push(const std::string& handler, const Json& data);  // such as "Role@upInfo"; lost while they are away

    World& world;
    const int64_t uid;
    std::shared_ptr<Line> line;
};
}  // namespace practice
