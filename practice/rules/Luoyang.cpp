#include "Luoyang.h"

namespace practice {
bool isPalace(Room& room, int cid) { return typeOf(room, cid) == CityType::palace; }

void countKills(Room& room, const Siege& siege) {
    const auto& map = room.the<RoomMap>();
    if (map.mode != GameMode::LYC) return;
    auto& luoyang = room.the<Luoyang>();
    int lost = 0;
    for (const auto& side : siege.defenders) lost += side.dead + side.wounded;
    luoyang.kills[siege.report.acamp] += lost;
    if (siege.report.dcamp > 0) luoyang.kills[siege.report.dcamp] += siege.attacker.dead + siege.attacker.wounded;
    room.push("WGLuoyang@hurt", killsOf(room));
    if (!isPalace(room, siege.cid)) return;
    if (siege.defenders.front().uid == nobody) luoyang.guard = std::max<int64_t>(0, luoyang.guard - lost);
    room.push("WGLuoyang@LuoyangTroops", guardOf(room));
}

Json guardOf(Room& room) { return {{"general", ""}, {"reserve", 100 * room.the<Luoyang>().guard}}; }

Json killsOf(Room& room) {
    auto kills = Json::array();
    for (const auto& [camp, hurt] : room.the<Luoyang>().kills) kills.push_back({{"camp", camp}, {"hurt", hurt}});
    return kills;
}
}  // namespace practice
