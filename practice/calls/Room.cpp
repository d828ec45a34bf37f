#include "practice/Room.h"

#include "game/records/rooms.h"
#include "practice/call.h"

namespace practice {
namespace {
constexpr int mostPlayers = 10;

Room& roomWithASeat(World& world, int type) {
    for (auto& [rid, room] : world.rooms)
        if (room.the<RoomRecord>().type == type && room.players().size() < mostPlayers) return room;
    auto& room = world.addRoom();
    auto& record = room.the<RoomRecord>();
    record.type = type;
    record.createTs = record.startTs = world.now();
    return room;
}
}  // namespace

// `type` is the step of the office ladder that the room is for.
CALL(Room, select, Player& me, int type) {
    auto& role = me.role();
    if (!role.rid) {
        role.rid = roomWithASeat(me.world, type).rid;
        role.mode = GameMode::NORMAL;
    }
    return {{"role", role}};
}

CALL(Room, join, Player&) { return {}; }
}  // namespace practice
