#include "practice/RoomMap.h"

#include "practice/Army.h"
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
namespace {
RoomMap& mapOf(Player& me) { return roomOf(me).the<RoomMap>(); }
}  // namespace

CALL(Map, getRoomInfo, Player& me) { return roomOf(me).the<RoomRecord>(); }
CALL(Map, getRoomCity, Player& me) { return mapOf(me).cities; }
CALL(Map, getRoomRoles, Player& me) { return mapOf(me).roles; }
CALL(Map, getRoomTeams, Player& me) { return mapOf(me).marches; }
CALL(Map, getDetect, Player& me) { return me.the<RoomPurse>().scouts; }

CALL(Map, getMyBattleTeams, Player& me) {
    auto mine = Json::array();
    for (const auto& [id, march] : mapOf(me).marches)
        if (march.uid == me.uid && march.state == MarchRecord::fighting) mine.push_back(march);
    return mine;
}

// The cities of the player's party.
CALL(Map, getRoleCity, Player& me) {
    auto seen = Json::array();
    for (const auto& [cid, garrisons] : mapOf(me).garrisons)
        for (const auto& [position, garrison] : garrisons)
            if (isParty(me, garrison.uid)) seen.push_back(garrison);
    return seen;
}

// Whoever leaves gives up what he holds there.
CALL(Map, quitRoom, Player& me, std::optional<int> /*reason*/) {
    if (std::exchange(me.the<RoomPurse>().watched, 0)) return {};
    auto& room = roomOf(me);
    for (const auto& [cid, city] : Table(mapOf(me).cities))
        if (city.uid == me.uid) give(room, cid, -1);
    for (auto& [gid, general] : me.the<Army>().generals) general.cid = general.pos = general.armynum = 0;
    auto& role = me.role();
    role.rid = role.alliance = 0;
    role.mode = GameMode::CONTINE;
    role.camp = me.uid;
    return {};
}
}  // namespace practice
