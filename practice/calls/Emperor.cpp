#include "practice/Belongings.h"
#include "practice/Contest.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "practice/servers.h"
#include "practice/tables.h"

namespace practice {
namespace {
constexpr int64_t signUp = 600, rest = 120, battle = 3600, pause = 1200;  // seconds
constexpr int lowestOffice = 5;

void announce(World& world, Contest& contest) {
    if (const auto old = world.rooms.find(contest.record.id); old != world.rooms.end()) {
        const auto left = old->second.players();
        if (std::ranges::all_of(left, [](const auto* lord) { return lord->uid < World::firstId; })) close(old->second);
    }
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
CALL(Emperor, getMyCamp, Player& me) {
    const auto* camp = roomOf(me).the<RoomMap>().camps.find(me.role().camp);
    return camp ? Json(*camp) : Json();
}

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
    const auto room = world.rooms.find(record.id);
    const auto* match = room == world.rooms.end() ? nullptr : &room->second.the<Match>();
    const bool decided = match && match->overTs;
    if (record.endTs || (!decided && record.idleTs + battle > now)) return;
    record.endTs = now;
    if (match && match->pace) timeIsUp(room->second);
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
    if (me.role().rid) refuse("您已在戰局中");
    auto& room = me.world.room(contest.record.id);
    enter(room, me);
    startMatch(room);
    return {{"role", me.role()}};
}

CALL(Emperor, observe, Player& me) {
    if (me.role().rid) refuse("您已在戰局中");
    auto& room = me.world.room(me.world.the<Contest>().record.id);
    startMatch(room);
    me.the<RoomPurse>().watched = room.rid;
    return {{"server", assignment(*me.line, roomServer)}};
}

CALL(Emperor, quitObserve, Player& me) {
    me.the<RoomPurse>().watched = 0;
    return {};
}

// The generals whom he chose come to nothing more than he has: he keeps what the ranks brought.
CALL(Emperor, gainAward, Player& me, Json /*generals*/) {
    if (roomOf(me).the<RoomMap>().mode != GameMode::EMPEROR) refuse("沒有可領取的獎勵");
    auto& roles = me.world.the<Contest>().roles;
    if (const auto role = roles.find(me.uid); role != roles.end()) role->second.receiveAward = 1;
    leave(me);
    return {};
}

// The order in which the members of the camp defend a city.
CALL(Emperor, setQueue, Player& me, int cid, std::vector<int> positions) {
    auto city = ownCity(me, cid);
    city.queue.clear();
    for (const int position : positions) city.queue += (city.queue.empty() ? "" : ",") + std::to_string(position);
    update(roomOf(me), city);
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

CALL(Emperor, getCityGovernment, Player& me, int cid) {
    ownCity(me, cid);
    return roomOf(me).the<RoomMap>().governments[cid];
}

// What it costs and gives is reckoned by the client too.
CALL(Emperor, getGovernmentAward, Player& me, int64_t id, int way) {
    for (auto& [cid, events] : roomOf(me).the<RoomMap>().governments)
        for (const auto& event : events) {
            if (event.id != id) continue;
            ownCity(me, cid);
            const auto& row = *tables().cfg_government.find(event.govid);
            const Award costs[] = {{row.item1, row.count1}, {row.item2, row.count2}, {row.item3, row.count3}};
            const Award gains[] = {
                {row.getItem1, row.getCount1}, {row.getItem2, row.getCount2}, {row.getItem3, row.getCount3}};
            const auto chosen = size_t(std::clamp(way, 1, 3) - 1);
            if (const auto& cost = costs[chosen]; cost.itemid) pay(me, cost.itemid, cost.amount);
            if (const auto& gain = gains[chosen]; gain.itemid) grant(me, {gain});
            std::erase_if(events, [id](const auto& other) { return other.id == id; });
            return {};
        }
    refuse("政務已處理");
}

namespace {
const Added weekendQueue("WGEmperor@setQueue", answering(setQueue));
const Added luoyangQueue("WGLuoyang@setQueue", answering(setQueue));
}  // namespace
}  // namespace practice
