#include "practice/Room.h"

#include "practice/Role.h"
#include "practice/call.h"

namespace practice {
namespace {
constexpr int mostPlayers = 10;

// `type` is the step of the office ladder that it is for.
struct RoomInfo {
    int64_t rid = 0;
    int type = 1, mode = 1;
    int64_t createTs = 0, startTs = 0;
    RECORD(rid, type, mode, createTs, startTs)
};

Room& roomWithASeat(World& world, int type) {
    for (auto& [rid, room] : world.rooms)
        if (room.the<RoomInfo>().type == type && room.players().size() < mostPlayers) return room;
    auto& room = world.addRoom();
    room.the<RoomInfo>() = {.rid = room.rid, .type = type, .createTs = world.now(), .startTs = world.now()};
    return room;
}
}  // namespace

CALL(Room, select, Player& me, int type) {
    auto& role = me.the<Role>();
    if (!role.rid) {
        const auto& room = roomWithASeat(me.world, type).the<RoomInfo>();
        role.rid = room.rid;
        role.mode = room.mode;
    }
    return {{"role", role}};
}

CALL(Room, join, Player&) { return {}; }
}  // namespace practice
