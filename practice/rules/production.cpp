#include "production.h"

#include "Buildings.h"
#include "Census.h"
#include "Luoyang.h"
#include "Match.h"
#include "game/store/formulas/marching.h"
#include "game/store/records/RoomRecord.h"
#include "practice/RoomPurse.h"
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

Headcount reserveLimit(Room& room) {
    const auto* rules = tables().cfg_room.find(room.the<RoomMap>().mode, room.the<RoomRecord>().type);
    return rules ? rules->reserveLimit : Headcount();
}

namespace {
// New soldiers as long as there is room for them, and the wounded who are well again.
void recruit(Room& room, const RoomRole& lord, GarrisonRecord& share, const Production& made, double hours) {
    const auto places = std::max(Headcount(), reserveLimit(room) - share.reserve);
    const auto raised = std::clamp(Headcount(made.reserve * hours), Headcount(), places);
    const double inAnHour = healedInAnHour(tables(), lord.office, room.the<RoomMap>().mode);
    const auto healed = std::min(share.hurtArmy, Headcount(inAnHour * hours));
    share.reserve += raised + healed;
    share.hurtArmy -= healed;
    share.refreshTs = room.world.now();
    room.the<Census>().raised += raised;
}

void pay(Player& lord, const Production& earned) {
    lord.the<RoomPurse>().coin += int64_t(earned.coin);
    lord.the<RoomPurse>().food += int64_t(earned.food);
    tellPurse(lord);
}

// What lords have ordered beforehand.
void build(Room& room) {
    const auto& map = room.the<RoomMap>();
    for (const auto& [cid, shares] : map.garrisons)
        for (const auto& [position, share] : shares) {
            const auto* lord = share.auto_ ? memberAt(map, map.cities.find(cid)->camp, position) : nullptr;
            if (!lord) continue;
            auto& player = room.world.player(lord->uid);
            for (const auto& building : upgradeByItself(player, cid)) player.push("City@upRes", building);
        }
}
}  // namespace

void produce(Room& room) {
    auto& map = room.the<RoomMap>();
    auto& match = room.the<Match>();
    const auto now = room.world.now();
    const double hours = double(now - std::exchange(match.settledTs, now)) * match.pace / 3600;
    if (map.mode == GameMode::LYC) return supply(room, 60 * hours);

    // At night attacks on lords cost more food. A fast match may end before the night does, so harvests grow, too.
    const int harvest = match.pace > 1 && marching::isNight(now) ? marching::nightPrice : 1;
    std::map<int64_t, Production> earned;
    for (auto& [cid, shares] : map.garrisons) {
        const auto& city = *map.cities.find(cid);
        for (auto& [position, share] : shares) {
            const auto* lord = memberAt(map, city.camp, position);
            if (!lord) continue;
            const auto made = yieldOf(room, *lord, city);
            earned[lord->uid].coin += made.coin * hours;
            earned[lord->uid].food += made.food * hours * harvest;
            recruit(room, *lord, share, made, hours);
        }
    }
    for (const auto& [uid, made] : earned) pay(room.world.player(uid), made);
    build(room);
    tellGarrisons(room);
}
}  // namespace practice
