#include "Luoyang.h"

#include "ends.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "game/store/records/luoyang.h"
#include "garrison.h"
#include "practice/Army.h"
#include "practice/RoomPurse.h"
#include "practice/World.h"
#include "practice/tables.h"
#include "purse.h"

namespace practice {
// Makes the defenders about as strong as the players' generals.
void fortify(Room& room) {
    constexpr double strongest = 5200, least = .2;  // soldiers of a general
    constexpr int strengthOfPalace = 1;
    double soldiers = 0, generals = 0;
    for (auto* lord : room.players())
        for (const auto& [gid, general] : lord->the<Army>().generals)
            soldiers += mostSoldiers(*lord, general), ++generals;
    auto& luoyang = room.the<Luoyang>();
    luoyang.toughness = std::clamp(soldiers / std::max(generals, 1.) / strongest, least, 1.);
    luoyang.guard = int64_t(tables().cfg_luoyang_attr.find(strengthOfPalace)->value * luoyang.toughness);
    room.the<RoomRecord>().hp = int(luoyang.guard);
}

bool isPalace(Room& room, int cid) { return typeOf(room, cid) == CityType::palace; }

void countKills(Room& room, const Siege& siege) {
    if (!isPalace(room, siege.cid)) return;
    auto& luoyang = room.the<Luoyang>();
    int lost = 0;
    for (const auto& side : siege.defenders) lost += side.dead + side.wounded;
    luoyang.kills[siege.report.acamp] += lost;
    luoyang.guard = std::max<int64_t>(0, luoyang.guard - lost);
    room.push("WGLuoyang@hurt", killsOf(room));
    room.push("WGLuoyang@LuoyangTroops", guardOf(room));
}

double breach(Room& room, Player& attacker, int cid) {
    constexpr double weaker = .65;
    if (!isPalace(room, cid)) return 1;
    const auto isHeld = [&](const auto& city) {
        return city.second.camp == attacker.role().camp && typeOf(room, city.first) == CityType::gate;
    };
    return std::pow(weaker, std::ranges::count_if(room.the<RoomMap>().cities, isHeld));
}

void supply(Room& room, double minutes) {
    enum { ofStronghold = 5, ofVillage };
    const auto yields = [](int type) { return tables().cfg_luoyang_attr.find(type)->value; };
    const auto& map = room.the<RoomMap>();
    std::map<int64_t, int> villages;  // by camp
    for (const auto& [cid, city] : map.cities) villages[city.camp] += typeOf(room, cid) == CityType::township;
    for (auto* lord : room.players()) {
        if (!plays(map, lord->uid)) continue;
        const int inAMinute = yields(ofStronghold) + yields(ofVillage) * villages[lord->role().camp];
        lord->the<RoomPurse>().food += int64_t(inAMinute * minutes);
        tellPurse(*lord);
    }
}

std::pair<int64_t, int64_t> meritOf(Room& room, int64_t camp) {
    int64_t food = 0;
    for (const auto& member : membersOf(room.the<RoomMap>(), camp))
        food += room.world.player(member.uid).the<RoomPurse>().food;
    const auto& kills = room.the<Luoyang>().kills;
    const auto own = kills.find(camp);
    return {own == kills.end() ? 0 : own->second, food};
}

Json guardOf(Room& room) { return LuoyangGuard{.reserve = room.the<Luoyang>().guard}; }

Json killsOf(Room& room) {
    auto kills = Json::array();
    for (const auto& [camp, hurt] : room.the<Luoyang>().kills) kills.push_back({{"camp", camp}, {"hurt", hurt}});
    return kills;
}
}  // namespace practice
