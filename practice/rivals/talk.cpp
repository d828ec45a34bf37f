#include "talk.h"

#include "practice/Dice.h"
#include "practice/World.h"
#include "practice/rules/chat.h"
#include "practice/rules/ends.h"
#include "rivals.h"

namespace practice {
namespace {
constexpr int talkative = 40, sociable = 60;  // turns from one time to the next

const char* const whenStrong[] = {"{1}座城池盡在我手，還有誰不服？", "我軍糧草充足，勸各位早些歸順。",
                                  "{1}城在握，天下指日可待！"};
const char* const whenWeak[] = {"各位高抬貴手，我只想種田…", "有沒有人願意結盟？一起守城！",
                                "我這小城無油水可撈，去打別人吧。"};
const char* const always[] = {"今日天氣甚好，適合攻城。", "誰動了我的糧倉？", "斥候回報：前方有熱鬧可看。",
                              "兵貴神速，諸位請了！"};

std::string lineFor(Dice& dice, int cities) {
    const auto any = [&dice](const auto& lines) { return std::string(lines[dice.roll(int(std::size(lines)))]); };
    auto line = dice.roll(2) ? any(always) : cities > 5 ? any(whenStrong) : any(whenWeak);
    if (const auto place = line.find("{1}"); place != line.npos) line.replace(place, 3, std::to_string(cities));
    return line;
}

// Whoever has no ally yet.
Player* partnerFor(Room& room, Player& rival) {
    std::vector<Player*> free;
    for (auto* other : room.players())
        if (other != &rival && !other->role().alliance && plays(room.the<RoomMap>(), other->uid)) free.push_back(other);
    return free.empty() ? nullptr : free[size_t(room.the<Dice>().roll(int(free.size())))];
}
}  // namespace

void meet(Room& room, Player& rival, int cities) {
    auto& dice = room.the<Dice>();
    if (!dice.roll(talkative) && !room.listeners().empty()) sayInRoom(rival, lineFor(dice, cities));
    if (room.the<RoomMap>().mode != GameMode::NORMAL || rival.role().alliance || dice.roll(sociable)) return;
    auto* partner = partnerFor(room, rival);
    if (!partner) return;
    const AllianceRecord offer = {
        .id = room.world.newId(), .owner = rival.uid, .other = partner->uid, .state = 0, .rid = room.rid};
    update(room, offer);
    if (partner->uid < World::firstId) consider(*partner, offer);
}

// He is glad of a friend who is stronger, and thinks twice about one who isn't.
void consider(Player& rival, AllianceRecord offer) {
    auto& room = roomOf(rival);
    const auto& map = room.the<RoomMap>();
    const bool gladly = citiesHeld(map, offer.owner) >= citiesHeld(map, rival.uid);
    if (room.the<Dice>().roll(gladly ? 2 : 4)) return;
    offer.state = 1;
    update(room, offer);
}
}  // namespace practice
