#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "game/store/records/nobody.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "practice/battles/archive.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/ends.h"
#include "practice/trade.h"

namespace practice {
namespace {
// An offer to the player, or of his own.
AllianceRecord offerOf(Player& me, int64_t id) {
    for (const auto& offer : me.the<RoomPurse>().alliances)
        if (offer.id == id && offer.state == AllianceRecord::offered) return offer;
    refuse("對方申請已經取消");
}

bool canJoin(Player& lord, Room& room) {
    return lord.role().rid == room.rid && !lord.role().alliance && plays(room.the<RoomMap>(), lord.uid);
}
}  // namespace

// All pacts of the room, and the offers that concern the player.
CALL(Alliance, getRoomAlliance, Player& me) {
    auto known = me.the<RoomPurse>().alliances;
    for (auto* lord : roomOf(me).players())
        for (const auto& pact : lord->the<RoomPurse>().alliances)
            if (pact.state == AllianceRecord::concluded && pact.owner == lord->uid && pact.owner != me.uid &&
                pact.other != me.uid)
                known.push_back(pact);
    return known;
}

// How often he has fought each lord, and whose armies are on the way to him.
CALL(Alliance, getMyHostiles, Player& me) {
    auto& room = roomOf(me);
    auto hostile = std::map<int64_t, int>();
    for (const auto& battle : room.the<Reports>().reports) {
        if (battle.auid == me.uid && battle.duid != nobody) ++hostile[battle.duid];
        if (battle.duid == me.uid) ++hostile[battle.auid];
    }
    for (const auto& [id, march] : room.the<RoomMap>().marches)
        if (march.taruid == me.uid && march.uid != me.uid && march.state != MarchRecord::fighting) ++hostile[march.uid];
    auto counted = Json::array();
    for (const auto& [uid, count] : hostile) counted.push_back({{"uid", uid}, {"hostile", count}});
    return counted;
}

// One offer at a time; a new one takes the place of the last.
CALL(Alliance, applyAlly, Player& me, int64_t uid) {
    auto& room = roomOf(me);
    auto& other = me.world.player(uid);
    if (uid == me.uid || other.role().rid != room.rid || hasCamps(room.the<RoomMap>().mode)) refuse("查無此人");
    if (!canJoin(me, room) || !canJoin(other, room)) refuse("對方已有盟友");
    for (const auto& former : std::vector(me.the<RoomPurse>().alliances))
        if (former.owner == me.uid) withdraw(me, former);
    const AllianceRecord offer = {.id = me.world.newId(), .owner = me.uid, .other = uid, .rid = me.role().rid};
    update(room, offer);
    return offer;
}

CALL(Alliance, cancelAlly, Player& me, int64_t id) {
    withdraw(me, offerOf(me, id));
    return {};
}

CALL(Alliance, acceptAlly, Player& me, int64_t id) {
    auto pact = offerOf(me, id);
    if (pact.other != me.uid) refuse("對方申請已經取消");
    if (!canJoin(me, roomOf(me)) || !canJoin(me.world.player(pact.owner), roomOf(me))) refuse("對方已有盟友");
    pact.state = AllianceRecord::concluded;
    update(roomOf(me), pact);
    if (isRival(pact.owner)) welcomeAlly(me.world.player(pact.owner), me);
    return {};
}

CALL(Alliance, rejectAlly, Player& me, int64_t id) {
    withdraw(me, offerOf(me, id));
    return {};
}

CALL(Alliance, abolishAlli, Player& me, int64_t /*uid*/) {
    if (!me.role().alliance) refuse("您沒有盟友");
    pay(me, Item::partingLetter, 1);
    auto& ally = me.world.player(me.role().alliance);
    part(me);
    ally.push("Alliance@abolishAlli", true);
    if (isRival(ally.uid)) resent(ally, me);
    return {};
}

// Rivals take their time to answer.
EACH_SECOND(Alliance, rivalsAnswer) {
    if (world.now() % 10) return;
    for (auto* player : everyPlayer(world))
        for (const auto& offer : std::vector(player->the<RoomPurse>().alliances))
            if (offer.owner == player->uid && offer.state == AllianceRecord::offered && isRival(offer.other) &&
                player->role().rid)
                consider(world.player(offer.other), offer);
}
}  // namespace practice
