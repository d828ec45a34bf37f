#include "game/store/formulas/offices.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "practice/Contest.h"
#include "practice/Dice.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/Match.h"
#include "practice/rules/bets.h"
#include "practice/rules/contest.h"
#include "practice/rules/ends.h"
#include "practice/servers.h"

namespace practice {
namespace {
// Seconds. The first sign-up begins at once.
constexpr int64_t signUp = 480, employing = 120, enlisting = 60, rest = 60, battle = 3600, pause = 1200;

void announce(World& world, Contest& contest) {
    dismiss(world, contest);
    if (const auto old = world.rooms.find(contest.record.id); old != world.rooms.end()) {
        const auto left = old->second.players();
        if (std::ranges::all_of(left, [](const auto* lord) { return isRival(lord->uid); })) close(old->second);
    }
    const auto applyEts = world.now() + signUp, employTs = applyEts + employing, enlistTs = employTs + enlisting;
    const auto rid = openRoom(world, GameMode::EMPEROR, 1).rid;
    contest = {.record = {rid, world.now(), applyEts, enlistTs + rest, 0, employTs, enlistTs}};
}

// A player who leads a camp sees his heroes come.
void announceHeroes(World& world, Contest& contest) {
    for (const auto& [uid, hero] : contest.roles) {
        const auto* lord = contest.lords.find(hero.camp);
        if (lord && lord->uid != uid && !isRival(lord->uid) && contest.joined[uid] == world.now())
            world.player(lord->uid).push("Emperor@enlist", hero);
    }
}

Json placeInRoom(Player& me) {
    const auto* role = roomOf(me).the<RoomMap>().roles.find(me.uid);
    if (!role) return {};
    return ContestRole{.uid = me.uid, .camp = role->camp, .position = role->position, .state = 1};
}

// In the contest's room it is the player's place there, anywhere else the one in the contest to come.
CALL(Emperor, getMyRole, Player& me) {
    if (me.role().rid && roomOf(me).the<RoomMap>().mode == GameMode::EMPEROR) return placeInRoom(me);
    const auto& contest = me.world.the<Contest>();
    if (!contest.roles.contains(me.uid)) return {};
    auto role = contestNow(me.world).roles.at(me.uid);
    role.uid = me.uid;
    return role;
}

CALL(Emperor, getCamp, Player& me) { return seenBy(me).the<RoomMap>().camps; }
CALL(Emperor, getMyCamp, Player& me) {
    const auto* camp = roomOf(me).the<RoomMap>().camps.find(me.role().camp);
    return camp ? Json(*camp) : Json();
}

const Added weekendRole("WGEmperor@getMyRole", answering(placeInRoom));
const Added weekendCamps("WGEmperor@getCamp", answering(getCamp));
const Added weekendCamp("WGEmperor@getMyCamp", answering(getMyCamp));
const Added luoyangRole("WGLuoyang@getMyRole", answering(placeInRoom));
const Added luoyangCamps("WGLuoyang@getCamp", answering(getCamp));
const Added luoyangCamp("WGLuoyang@getMyCamp", answering(getMyCamp));
}  // namespace

EACH_SECOND(Emperor, hold) {
    auto& contest = world.the<Contest>();
    auto& record = contest.record;
    const auto now = world.now();
    if (!record.id || (record.endTs && record.endTs + pause <= now)) announce(world, contest);
    const auto takesPart = [&](const auto* player) { return contest.roles.contains(player->uid); };
    if (std::ranges::any_of(presentPlayers(world), takesPart)) announceHeroes(world, contestNow(world));
    const auto room = world.rooms.find(record.id);
    const auto* match = room == world.rooms.end() ? nullptr : &room->second.the<Match>();
    const bool runs = match && match->pace, decided = match && match->overTs;
    const auto began =
        runs ? room->second.the<RoomRecord>().startTs : record.idleTs;  // the battle starts when somebody looks at it
    if (!record.endTs && (decided || began + battle <= now)) {
        record.endTs = now;
        if (runs) timeIsUp(room->second);
    }
    if (match) consoleAbsent(room->second);
    settleBets(world, contest);
}

CALL(Emperor, getRoom, Player& me) {
    const auto& record = me.world.the<Contest>().record;
    return record.id ? Json(record) : Json();
}

// Signing up brings a present.
CALL(Emperor, apply, Player& me) {
    constexpr int present = 100;
    auto& contest = me.world.the<Contest>();
    if (me.role().office < offices::contending) refuse("到達郡守才能申請參加皇帝爭奪賽");
    if (contest.record.applySts > me.world.now()) refuse("爭奪戰尚未開始");
    if (contest.record.applyEts <= me.world.now()) refuse("報名已截止");
    if (contest.roles.contains(me.uid)) refuse("您已經報名");
    me.role().money += present;
    me.push("Role@upInfo", {{"money", me.role().money}});
    return contest.roles[me.uid] = {.uid = me.uid};
}

// The higher the office, the more men come. They need a while to do so.
CALL(Emperor, mass, Player& me) {
    constexpr int pauseBetween = 20;
    auto& contest = me.world.the<Contest>();
    if (!contest.roles.contains(me.uid)) refuse("您沒有報名");
    if (contest.record.applyEts <= me.world.now()) refuse("徵召已截止");
    auto& last = contest.joined[me.uid];
    if (last + pauseBetween > me.world.now()) refuse("義軍還在路上，請稍後再徵召");
    last = me.world.now();
    const int came = 10 * me.role().office + me.the<Dice>().roll(100);
    contest.soldiers[me.uid] += came;
    return came;
}

CALL(Emperor, joinBattle, Player& me) {
    if (me.role().rid) refuse("您已在戰局中");
    joinContest(me);
    return {{"role", me.role()}};
}

// A match of his own goes on meanwhile.
CALL(Emperor, observe, Player& me) {
    auto& room = battleOf(me.world);
    if (me.role().rid == room.rid) refuse("您已在戰局中");
    me.the<RoomPurse>().watched = room.rid;
    return {{"server", assignment(*me.line, contestServer)}};
}

CALL(Emperor, quitObserve, Player& me) {
    me.the<RoomPurse>().watched = 0;
    return {};
}

// The generals whom he chose bring nothing more: he keeps what his rank brought.
CALL(Emperor, gainAward, Player& me, Json /*generals*/) {
    if (roomOf(me).the<RoomMap>().mode != GameMode::EMPEROR) refuse("沒有可領取的獎勵");
    leaveMatch(me);
    return {};
}
}  // namespace practice
