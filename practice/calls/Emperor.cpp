#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"

// The contests have modules of their own, but ask for the same.
namespace practice {
namespace {
RoomMap& mapOf(Player& me) { return me.world.room(me.role().rid).the<RoomMap>(); }
}  // namespace

CALL(Emperor, getMyRole, Player& me) {
    const auto* role = me.role().rid ? mapOf(me).roles.find(me.uid) : nullptr;
    if (!role) return {};
    return ContestRole{.uid = me.uid, .camp = role->camp, .position = role->position, .state = 1};
}

CALL(Emperor, getCamp, Player& me) { return mapOf(me).camps; }
CALL(Emperor, getMyCamp, Player& me) { return *mapOf(me).camps.find(me.role().camp); }

CALL(Emperor, getMyGovernment, Player& me) {
    auto waiting = Json::array();
    for (const auto& [cid, events] : mapOf(me).governments)
        if (mapOf(me).cities.find(cid)->camp == me.role().camp)
            for (const auto& event : events) waiting.push_back(event);
    return waiting;
}

static const Added weekendRole("WGEmperor@getMyRole", answering(getMyRole));
static const Added weekendCamps("WGEmperor@getCamp", answering(getCamp));
static const Added weekendCamp("WGEmperor@getMyCamp", answering(getMyCamp));
static const Added luoyangRole("WGLuoyang@getMyRole", answering(getMyRole));
static const Added luoyangCamps("WGLuoyang@getCamp", answering(getCamp));
static const Added luoyangCamp("WGLuoyang@getMyCamp", answering(getMyCamp));
}  // namespace practice
