#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/scouting.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "game/store/records/scouts.h"
#include "practice/Deeds.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/Census.h"
#include "practice/rules/Luoyang.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "practice/rules/marches.h"
#include "practice/rules/purse.h"
#include "practice/rules/sieges.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
RoomMap& mapOf(Room& room) { return room.the<RoomMap>(); }
RoomMap& mapOf(Player& me) { return mapOf(roomOf(me)); }

struct Load {
    int cid = 0, soldiers = 0;
    RECORD(cid, soldiers)
};

void tellCamp(Player& me, const std::string& handler, const Json& data) {
    for (auto* listener : roomOf(me).listeners())
        if (listener->role().camp == me.role().camp) listener->push(handler, data);
}

ScoutRecord report(Room& room, int64_t sender, const RoomCityRecord& city, int64_t endTs) {
    ScoutRecord found = {.id = room.world.newId(), .rid = room.rid, .uid = sender, .tarcid = city.cid, .endTs = endTs};
    if (city.uid == nobody) {
        for (const auto& [gid, general] : banditsIn(room, city).army.generals)
            found.general.push_back({gid, general.armynum, general.level});
        return found;
    }
    const auto& share = *garrisonOf(room, city.cid, city.uid);
    found.reserve = share.reserve;
    found.hurtArmy = share.hurtArmy;
    for (const auto* general : standingIn(room.world.player(city.uid), city.cid))
        found.general.push_back({general->gid, general->armynum, general->level});
    return found;
}
}  // namespace

CALL(Map, getRoomInfo, Player& me) {
    Json room = seenBy(me).the<RoomRecord>();
    room["year"] = yearOf(seenBy(me));
    return room;
}
CALL(Map, getRoomCity, Player& me) { return mapOf(seenBy(me)).cities; }
CALL(Map, getRoomRoles, Player& me) { return mapOf(seenBy(me)).roles; }
CALL(Map, getRoomTeams, Player& me) { return mapOf(seenBy(me)).marches; }
CALL(Map, getDetect, Player& me) { return me.the<RoomPurse>().scouts; }

CALL(Map, getMyBattleTeams, Player& me) {
    auto mine = Json::array();
    for (const auto& [id, march] : mapOf(seenBy(me)).marches)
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

CALL(Map, expedition, Player& me, int from, int to, std::vector<int> formation) {
    return {{"id", march(me, from, to, formation).id}};
}

CALL(Map, transport, Player& me, int from, int to, int soldiers) { return carry(me, from, to, soldiers); }

// Transports from several cities, "10043,300;10035,50;". Refuses only if none can set out.
CALL(Map, fastTransport, Player& me, std::string list, int to) {
    std::optional<Refusal> refusal;
    bool any = false;
    for (const auto& load : from<std::vector<Load>>(list)) try {
            carry(me, load.cid, to, load.soldiers);
            any = true;
        } catch (const Refusal& why) {
            refusal = why;
        }
    if (refusal && !any) throw *refusal;
    return {};
}

CALL(Map, subTeamTime, Player& me, int64_t id, int payment) {
    const auto march = hurried(me, id);
    payTactic(me, ConfigTactics::XJJS, payment);
    update(roomOf(me), march);
    return march;
}

// The client takes off the food by itself.
CALL(Map, detect, Player& me, int cid) {
    auto& room = roomOf(me);
    auto& food = me.the<RoomPurse>().food;
    const auto* city = mapOf(me).cities.find(cid);
    if (!city || isParty(me, city->uid)) refuse("無法偵查該城池");
    if (food < scouting::food) refuse("糧草不足");
    food -= scouting::food;
    const auto scout = report(room, me.uid, *city, me.world.now() + scouting::hours * 3600);
    update(room, scout);
    did(me, Deed::scouts);
    return scout;
}

CALL(Map, surrender, Player& me) {
    auto& room = roomOf(me);
    if (!plays(mapOf(me), me.uid)) refuse("您不在戰局中");
    if (!hasCamps(mapOf(me).mode)) {
        giveUp(room, me.uid);
        return {};
    }
    const auto camp = me.role().camp;
    auto& votes = room.the<Surrenders>().votes[camp];
    if (std::ranges::find(votes, me.uid) == votes.end()) votes.push_back(me.uid);
    const auto hasVoted = [&votes](const RoomRole& mate) {
        return std::ranges::find(votes, mate.uid) != votes.end() || mate.state != Ending::playing;
    };
    const auto mates = membersOf(mapOf(me), camp);
    for (const auto& mate : mates)
        if (isRival(mate.uid) && !hasVoted(mate)) votes.push_back(mate.uid);
    tellCamp(me, "Map@surrendWGEmperor", voteOf(room, camp));
    if (std::ranges::all_of(mates, hasVoted)) giveUp(room, me.uid);
    return {};
}

CALL(Map, surrenderByFlag, Player& me) {
    if (hasCamps(mapOf(me).mode) || !plays(mapOf(me), me.uid)) refuse("您不在戰局中");
    pay(me, Item::whiteFlag, 1);
    giveUp(roomOf(me), me.uid);
    return {};
}

CALL(Map, refusedSurrender, Player& me) {
    roomOf(me).the<Surrenders>().votes.erase(me.role().camp);
    tellCamp(me, "Map@refusedSurrend", Json::object());
    return {};
}

CALL(Map, getSurrendWGEmperor, Player& me) { return voteOf(roomOf(me), me.role().camp); }

// Compensates a latecomer for the hours that he has missed.
CALL(Map, compensate, Player& me) {
    auto& room = roomOf(me);
    if (!plays(mapOf(me), me.uid)) refuse("您不在戰局中");
    auto& role = *mapOf(me).roles.find(me.uid);
    const auto* rules = tables().cfg_room.find(mapOf(me).mode, room.the<RoomRecord>().type);
    const auto hours = (role.joinTs - room.the<RoomRecord>().createTs) / 3600;
    if (role.compensateTs || hours < 1 || !rules) refuse("沒有可領取的補償");
    role.compensateTs = me.world.now();
    auto& purse = me.the<RoomPurse>();
    purse.coin += hours * rules->coin / 50;
    purse.food += hours * rules->food / 50;
    tellPurse(me);
    for (const auto& [cid, city] : mapOf(me).cities) {
        auto* known = garrisonOf(room, cid, me.uid);
        if (!known) continue;
        auto share = *known;
        share.reserve += Headcount(double(hours) * rules->reserve.exact() / 50);
        room.the<Census>().raised += share.reserve - known->reserve;
        updateGarrison(room, share);
        break;
    }
    return {};
}

// A player who leaves gives up his cities. A room without players closes, except for the emperor's contest.
CALL(Map, quitRoom, Player& me, std::optional<int> /*reason*/) {
    if (std::exchange(me.the<RoomPurse>().watched, 0)) return {};
    auto& room = roomOf(me);
    leaveMatch(me);
    const auto left = room.players();
    const bool alone = std::ranges::none_of(left, [](const auto* lord) { return !isRival(lord->uid); });
    if (alone && mapOf(room).mode != GameMode::EMPEROR) close(room);
    return {};
}

namespace {
const Added weekendQuit("WGEmperor@quitRoom", answering(quitRoom));
const Added luoyangQuit("WGLuoyang@quitRoom", answering(quitRoom));
}  // namespace

CALL(WGLuoyang, getLuoyangTroops, Player& me) { return guardOf(roomOf(me)); }
CALL(WGLuoyang, getHurt, Player& me) { return killsOf(roomOf(me)); }
}  // namespace practice
