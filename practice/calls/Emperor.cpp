#include "practice/Contest.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
namespace {
constexpr int64_t signUp = 600, rest = 120, battle = 3600, pause = 1200;  // seconds
constexpr int lowestOffice = 5;

void announce(World& world, Contest& contest) {
    if (const auto old = world.rooms.find(contest.record.id); old != world.rooms.end() && old->second.players().empty())
        world.rooms.erase(old);
    const auto now = world.now();
    const auto rid = openRoom(world, GameMode::EMPEROR, 1).rid;
    contest = {{rid, now, now + signUp, now + signUp + rest, 0}, {}};
}

// The contests have modules of their own, but ask for the same.
CALL(Emperor, getMyRole, Player& me) {
    const auto& signedUp = me.world.the<Contest>().roles;
    if (!me.role().rid) return signedUp.contains(me.uid) ? Json(signedUp.at(me.uid)) : Json();
    const auto* role = roomOf(me).the<RoomMap>().roles.find(me.uid);
    if (!role) return {};
    return ContestRole{.uid = me.uid, .camp = role->camp, .position = role->position, .state = 1};
}

CALL(Emperor, getCamp, Player& me) { return roomOf(me).the<RoomMap>().camps; }
CALL(Emperor, getMyCamp, Player& me) { return *roomOf(me).the<RoomMap>().camps.find(me.role().camp); }

const Added weekendRole("WGEmperor@getMyRole", answering(getMyRole));
const Added weekendCamps("WGEmperor@getCamp", answering(getCamp));
const Added weekendCamp("WGEmperor@getMyCamp", answering(getMyCamp));
const Added luoyangRole("WGLuoyang@getMyRole", answering(getMyRole));
const Added luoyangCamps("WGLuoyang@getCamp", answering(getCamp));
const Added luoyangCamp("WGLuoyang@getMyCamp", answering(getMyCamp));
}  // namespace

EACH_SECOND(Emperor, hold) {
    auto& contest = world.the<Contest>();
    auto& record = contest.record;
    const auto now = world.now();
    if (!record.id || (record.endTs && record.endTs + pause <= now)) announce(world, contest);
    if (!record.endTs && record.idleTs + battle <= now) record.endTs = now;
}

CALL(Emperor, getRoom, Player& me) {
    const auto& record = me.world.the<Contest>().record;
    return record.id ? Json(record) : Json();
}

CALL(Emperor, apply, Player& me) {
    auto& contest = me.world.the<Contest>();
    if (me.role().office < lowestOffice) refuse("到達郡守才能申請參加皇帝爭奪賽");
    if (me.world.now() >= contest.record.applyEts) refuse("報名已截止");
    contest.roles[me.uid] = {.uid = me.uid, .state = 1};
    return {};
}

CALL(Emperor, joinBattle, Player& me) {
    auto& contest = me.world.the<Contest>();
    if (!contest.roles.contains(me.uid)) refuse("您沒有報名");
    enter(me.world.room(contest.record.id), me);
    return {{"role", me.role()}};
}

CALL(Emperor, observe, Player& me) {
    me.the<RoomPurse>().watched = me.world.the<Contest>().record.id;
    return {};
}

CALL(Emperor, getMyGovernment, Player& me) {
    auto waiting = Json::array();
    auto& map = roomOf(me).the<RoomMap>();
    for (const auto& [cid, events] : map.governments)
        if (map.cities.find(cid)->camp == me.role().camp)
            for (const auto& event : events) waiting.push_back(event);
    return waiting;
}
}  // namespace practice
