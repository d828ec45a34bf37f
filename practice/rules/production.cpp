#include "production.h"

#include "Buildings.h"
#include "Census.h"
#include "Luoyang.h"
#include "Match.h"
#include "practice/World.h"
#include "practice/tables.h"
#include "purse.h"

namespace practice {
namespace {
const RoomRole* memberAt(const RoomMap& map, int64_t camp, int position) {
    if (!hasCamps(map.mode)) return map.roles.find(camp);
    for (const auto& [uid, role] : map.roles)
        if (role.camp == camp && role.position == position) return &role;
    return nullptr;
}
}  // namespace

Production yieldOf(Room& room, const RoomRole& lord, const RoomCityRecord& city) {
    const auto& map = room.the<RoomMap>();
    auto& cities = room.the<Buildings>().cities;
    const auto buildings = cities.find(city.cid);
    auto made = productionOf(tables(), typeOf(room, city.cid), city.level, lord.office, map.mode,
                             buildings == cities.end() ? std::vector<BuildingRecord>() : buildings->second);
    if (city.flag) made.reserve *= 2;
    return made;
}

int reserveLimit(Room& room) {
    const auto* rules = tables().cfg_room.find(room.the<RoomMap>().mode, room.the<RoomRecord>().type);
    return rules ? rules->reserveLimit : 0;
}

void produce(Room& room) {
    auto& map = room.the<RoomMap>();
    auto& match = room.the<Match>();
    const auto now = room.world.now();
    const double hours = double(now - std::exchange(match.settledTs, now)) * match.pace / 3600;
    if (map.mode == GameMode::LYC) return supply(room, 60 * hours);

    const int limit = reserveLimit(room);
    std::map<int64_t, Production> earned;
    std::vector<std::pair<int64_t, int>> builders;  // lords whose cities upgrade themselves
    for (auto& [cid, shares] : map.garrisons) {
        const auto& city = *map.cities.find(cid);
        for (auto& [position, share] : shares) {
            const auto* lord = memberAt(map, city.camp, position);
            if (!lord) continue;
            const auto made = yieldOf(room, *lord, city);
            earned[lord->uid].coin += made.coin * hours;
            earned[lord->uid].food += made.food * hours;

            const int raised = std::clamp(int(made.reserve * 100 * hours), 0, std::max(0, limit - share.reserve));
            const int healed = std::min(share.hurtArmy, int(healedInAnHour(tables(), lord->office, map.mode) * hours));
            share.reserve += raised + healed;
            share.hurtArmy -= healed;
            share.refreshTs = now;
            room.the<Census>().raised += raised;
            if (share.auto_) builders.emplace_back(lord->uid, cid);
        }
    }
    for (const auto& [uid, made] : earned) {
        auto& lord = room.world.player(uid);
        lord.the<RoomPurse>().coin += int64_t(made.coin);
        lord.the<RoomPurse>().food += int64_t(made.food);
        tellPurse(lord);
    }
    for (const auto& [uid, cid] : builders)
        for (const auto& building : upgradeByItself(room.world.player(uid), cid))
            room.world.player(uid).push("City@upRes", building);
    tellGarrisons(room);
}
}  // namespace practice
