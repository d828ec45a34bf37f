#include "companions.h"

#include <algorithm>

#include "friends.h"
#include "game/store/formulas/roomTier.h"
#include "game/store/records/lords.h"
#include "practice/RoomMap.h"
#include "practice/Teams.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/servers.h"
#include "practice/tables.h"

namespace practice {
namespace {
AllianceRecord find(Player& lord, int64_t id) {
    const auto& offers = lord.the<Teams>().offers;
    const auto found = std::ranges::find(offers, id, &AllianceRecord::id);
    if (found == offers.end()) refuse("邀請已經取消");
    return *found;
}

int tierOf(Player& lord) { return tierTogether(tables(), lord.role().office); }
}  // namespace

bool areOfOneRank(Player& one, Player& other) { return tierOf(one) == tierOf(other); }

// Only between rooms: starting a new one would take a player out of his match.
AllianceRecord offerRoom(Player& me, Player& other) {
    if (!areFriends(me, other.uid)) refuse("對方不是您的好友");
    if (me.role().rid) refuse("您正在征戰中");
    if (other.role().rid) refuse("對方正在征戰中");
    if (!areOfOneRank(me, other)) refuse("對方的官職與您不同");
    for (const auto& former : std::vector(me.the<Teams>().offers))
        if (former.owner == me.uid) endOffer(me, former.id);
    const AllianceRecord offer = {.id = me.world.newId(), .owner = me.uid, .other = other.uid};
    for (auto* lord : {&me, &other}) lord->the<Teams>().offers.push_back(offer);
    other.push("Alliance@applyTeamAlly", offer);
    return offer;
}

void endOffer(Player& by, int64_t id) {
    auto offer = find(by, id);
    const bool own = offer.owner == by.uid;
    const auto partner = by.world.players.find(own ? offer.other : offer.owner);
    const auto forget = [id](Player& lord) {
        std::erase_if(lord.the<Teams>().offers, [id](const auto& known) { return known.id == id; });
    };
    forget(by);
    if (partner == by.world.players.end()) return;
    forget(partner->second);
    (own ? offer.other : offer.owner) = 0;
    partner->second.push("Alliance@applyTeamAlly", offer);
}

void endOffers(Player& lord) {
    for (const auto& offer : std::vector(lord.the<Teams>().offers)) endOffer(lord, offer.id);
}

void beginTogether(Player& other, int64_t id) {
    const auto offer = find(other, id);
    auto& world = other.world;
    auto& owner = world.player(offer.owner);
    if (offer.other != other.uid) refuse("請等待對方回應");
    if (owner.role().rid || other.role().rid) {
        endOffer(other, id);
        refuse("對方已經出征");
    }
    for (auto* lord : {&owner, &other}) endOffers(*lord);
    auto& room = openRoom(world, GameMode::NORMAL, tierOf(owner));
    for (auto* lord : {&owner, &other}) enter(room, *lord);
    update(room, {.id = world.newId(),
                  .owner = owner.uid,
                  .other = other.uid,
                  .state = AllianceRecord::concluded,
                  .rid = room.rid});
    startMatch(room);
    for (auto* lord : {&owner, &other}) callIntoRoom(*lord, "Alliance@change");
}
}  // namespace practice
