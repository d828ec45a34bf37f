#include "practice/Room.h"

#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Match.h"
#include "practice/rules/companions.h"
#include "practice/rules/tutorial.h"
#include "practice/tables.h"

namespace practice {
namespace {
constexpr int mostPlayers = 10;

// A room that the player hasn't played in yet.
Room& roomWithASeat(Player& me, int type) {
    for (auto& [rid, room] : me.world.rooms)
        if (!room.the<RoomMap>().roles.find(me.uid) && room.the<RoomMap>().mode == GameMode::NORMAL &&
            room.the<RoomRecord>().type == type && !room.the<Match>().overTs && room.players().size() < mostPlayers &&
            freeMainCity(room.the<RoomMap>()))
            return room;
    return openRoom(me.world, GameMode::NORMAL, type);
}
}  // namespace

// `type` is the step of the office ladder that the room is for.
CALL(Room, select, Player& me, int type) {
    if (!tables().cfg_room.find(GameMode::NORMAL, type)) refuse("房間不存在");
    if (!me.role().rid) endOffers(me);
    if (!me.role().rid && needsTutorial(me)) {
        beginTutorial(me);
    } else if (!me.role().rid) {
        auto& room = roomWithASeat(me, type);
        enter(room, me);
        startMatch(room);
    }
    return {{"role", me.role()}};
}

CALL(Room, join, Player&) { return {}; }
}  // namespace practice
