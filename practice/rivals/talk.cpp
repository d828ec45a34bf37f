#include "talk.h"

#include "game/store/records/AllianceRecord.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "memories.h"
#include "practice/Dice.h"
#include "practice/players.h"
#include "practice/rules/ends.h"
#include "rivals.h"
#include "thoughts.h"

namespace practice {
namespace {
constexpr int talkative = 6, sociable = 60;  // turns from one time to the next

// Some lord without an ally, half of the time a player.
Player* partnerFor(Room& room, Player& rival) {
    std::vector<Player*> free;
    for (auto* other : room.players())
        if (other != &rival && other->uid != rival.the<Rival>().traitor && !other->role().alliance &&
            plays(room.the<RoomMap>(), other->uid))
            free.push_back(other);
    auto players = free;
    std::erase_if(players, [](const auto* other) { return isRival(other->uid); });
    if (!players.empty() && room.the<Dice>().roll(2)) return room.the<Dice>().any(players);
    return free.empty() ? nullptr : room.the<Dice>().any(free);
}

// Small talk, or half of the time a memory.
void chat(Room& room, Player& rival, int cities) {
    auto& dice = room.the<Thoughts>().dice;
    const auto memory = memoryOf(rival);
    if (memory && dice.roll(2)) return remark(rival, memory->topic, memory->values);
    constexpr int64_t early = 600;  // nobody is weak yet
    const bool begins = room.world.now() < room.the<RoomRecord>().startTs + early;
    int most = 0;
    for (const auto camp : campsLeft(room)) most = std::max(most, citiesHeld(room.the<RoomMap>(), camp));
    const bool attacks = std::ranges::any_of(room.the<RoomMap>().marches, [&rival](const auto& entry) {
        return entry.second.uid == rival.uid && entry.second.taruid != rival.uid;
    });
    const auto standing = begins                          ? Topic::idle
                          : cities == most                ? Topic::strong
                          : 2 * cities < most && !attacks ? Topic::weak
                                                          : Topic::idle;
    remark(rival, dice.roll(2) ? Topic::idle : standing, {std::to_string(cities)});
}
}  // namespace

void meet(Room& room, Player& rival, int cities) {
    auto& dice = room.the<Dice>();
    if (!dice.roll(talkative) && !room.listeners().empty()) chat(room, rival, cities);
    if (room.the<RoomMap>().mode != GameMode::NORMAL || rival.role().alliance || rival.the<Rival>().foe ||
        dice.roll(sociable))
        return;
    auto* partner = partnerFor(room, rival);
    const auto quarrel = memoryOf(rival);
    if (!partner || (quarrel && quarrel->player == partner->uid)) return;
    const AllianceRecord offer = {.id = room.world.newId(), .owner = rival.uid, .other = partner->uid, .rid = room.rid};
    update(room, offer);
    if (isRival(partner->uid)) consider(*partner, offer);
}

// He is glad of a friend who is stronger, and thinks twice about one who isn't. A traitor has to ask twice.
void consider(Player& rival, AllianceRecord offer) {
    auto& room = roomOf(rival);
    auto& traitor = rival.the<Rival>().traitor;
    const auto foe = rival.the<Rival>().foe;
    if (offer.owner == foe) {
        withdraw(rival, offer);
        return remark(rival, Topic::challenge, {room.world.player(foe).role().uname});
    }
    if (offer.owner == traitor) {
        traitor = 0;
        withdraw(rival, offer);
        return remark(rival, Topic::refused, {room.world.player(offer.owner).role().uname});
    }
    const auto& map = room.the<RoomMap>();
    const bool gladly = citiesHeld(map, offer.owner) >= citiesHeld(map, rival.uid);
    if (room.the<Dice>().roll(gladly ? 2 : 4)) return;
    offer.state = AllianceRecord::concluded;
    update(room, offer);
    if (!isRival(offer.owner)) welcomeAlly(rival, room.world.player(offer.owner));
}

void welcomeAlly(Player& rival, Player& ally) { remark(rival, Topic::allied, {ally.role().uname}); }

void resent(Player& rival, Player& former) {
    rival.the<Rival>().traitor = former.uid;
    remark(rival, Topic::forsaken, {former.role().uname});
}
}  // namespace practice
