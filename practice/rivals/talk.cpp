#include "talk.h"

#include "answers.h"
#include "game/store/records/AllianceRecord.h"
#include "game/store/records/lords.h"
#include "practice/Dice.h"
#include "practice/players.h"
#include "practice/rules/chat.h"
#include "practice/rules/ends.h"
#include "rivals.h"
#include "words.h"

namespace practice {
namespace {
constexpr int talkative = 6, sociable = 60;  // turns from one time to the next

// Some lord without an ally.
Player* partnerFor(Room& room, Player& rival) {
    std::vector<Player*> free;
    for (auto* other : room.players())
        if (other != &rival && !other->role().alliance && plays(room.the<RoomMap>(), other->uid)) free.push_back(other);
    return free.empty() ? nullptr : room.the<Dice>().any(free);
}
}  // namespace

void meet(Room& room, Player& rival, int cities) {
    auto& dice = room.the<Dice>();
    if (!dice.roll(talkative) && !room.listeners().empty()) {
        const auto topic = dice.roll(2) ? Topic::idle : cities > 5 ? Topic::strong : Topic::weak;
        sayInRoom(rival, wordsOn(topic, dice, room.the<Said>()), {std::to_string(cities)});
    }
    if (room.the<RoomMap>().mode != GameMode::NORMAL || rival.role().alliance || dice.roll(sociable)) return;
    auto* partner = partnerFor(room, rival);
    if (!partner) return;
    const AllianceRecord offer = {
        .id = room.world.newId(), .owner = rival.uid, .other = partner->uid, .state = 0, .rid = room.rid};
    update(room, offer);
    if (isRival(partner->uid)) consider(*partner, offer);
}

// He is glad of a friend who is stronger, and thinks twice about one who isn't.
void consider(Player& rival, AllianceRecord offer) {
    auto& room = roomOf(rival);
    const auto& map = room.the<RoomMap>();
    const bool gladly = citiesHeld(map, offer.owner) >= citiesHeld(map, rival.uid);
    if (room.the<Dice>().roll(gladly ? 2 : 4)) return;
    offer.state = 1;
    update(room, offer);
    if (!isRival(offer.owner)) welcomeAlly(rival, room.world.player(offer.owner));
}
}  // namespace practice
