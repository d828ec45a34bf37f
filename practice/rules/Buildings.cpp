#include "Buildings.h"

#include "Match.h"
#include "game/store/records/nobody.h"
#include "practice/Deeds.h"
#include "practice/RoomPurse.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "purse.h"

namespace practice {
namespace {
void willEnd(Room& room, int64_t ts) {
    auto& next = room.the<Buildings>().nextTs;
    next = next ? std::min(next, ts) : ts;
}

// The price and the time of a level stand in the row of the one before.
void work(Player& lord, BuildingRecord& building) {
    auto& room = roomOf(lord);
    const auto& row = *tables().cfg_building.find(building.bid);
    payCoin(lord, row.costMoney);
    building.upgradeTs = after(room, row.costTime);
    willEnd(room, building.upgradeTs);
}
}  // namespace

bool canGrow(const BuildingRecord& building, int64_t now) {
    constexpr int highestLevel = 20;
    return building.upgradeTs <= now && building.level() < highestLevel;
}

BuildingRecord construct(Player& lord, int cid, int kind, int position) {
    auto& room = roomOf(lord);
    ownCity(lord, cid);
    auto& buildings = room.the<Buildings>().cities[cid];
    const bool taken = std::ranges::any_of(buildings, [&](const auto& other) { return other.position == position; });
    if (taken || position < 1 || position > buildingPlaces) refuse("此處無法建造");
    if (kind < BuildingRecord::residence || kind > BuildingRecord::farm) refuse("此處無法建造");
    BuildingRecord building = {
        .id = lord.world.newId(), .cid = cid, .position = position, .bid = kind * 10'000, .createTs = lord.world.now()};
    work(lord, building);
    return buildings.emplace_back(building);
}

std::pair<int, BuildingRecord*> findBuilding(Player& lord, int64_t id) {
    for (auto& [cid, buildings] : roomOf(lord).the<Buildings>().cities)
        for (auto& building : buildings)
            if (building.id == id) {
                ownCity(lord, cid);
                return {cid, &building};
            }
    refuse("建築不存在");
}

BuildingRecord upgrade(Player& lord, int64_t id) {
    auto& building = *findBuilding(lord, id).second;
    if (!canGrow(building, lord.world.now())) refuse("建築無法升級");
    work(lord, building);
    return building;
}

RoomCityRecord upgradeHall(Player& lord, int cid) {
    auto& room = roomOf(lord);
    auto city = ownCity(lord, cid);
    const int bid = rowAtLevel(typeOf(room, cid), city.level);
    if (city.upgradeTs > lord.world.now() || !tables().cfg_city_level.find(bid + 1)) refuse("太守府無法升級");
    const auto& row = *tables().cfg_city_level.find(bid);
    payCoin(lord, row.costMoney);
    city.upgradeTs = after(room, row.costTime);
    willEnd(room, city.upgradeTs);
    update(room, city);
    return city;
}

// One at a time, the lowest first.
std::vector<BuildingRecord> upgradeByItself(Player& lord, int cid) {
    auto& room = roomOf(lord);
    const auto now = lord.world.now();
    auto* share = garrisonOf(room, cid, lord.uid);
    auto& buildings = room.the<Buildings>().cities[cid];
    if (!share || !share->auto_ || share->autoNum <= 0 || buildings.empty()) return {};
    if (std::ranges::any_of(buildings, [now](const auto& building) { return building.upgradeTs > now; })) return {};
    auto& lowest = *std::ranges::min_element(buildings, {}, &BuildingRecord::level);
    if (!canGrow(lowest, now) || tables().cfg_building.find(lowest.bid)->costMoney > lord.the<RoomPurse>().coin)
        return {};
    work(lord, lowest);
    auto changed = *share;
    if (!--changed.autoNum) changed.auto_ = 0;
    updateGarrison(room, changed);
    return {lowest};
}

int cityOfLongestWork(Player& lord) {
    auto& room = roomOf(lord);
    int longest = 0;
    int64_t end = lord.world.now();
    for (const auto& [cid, buildings] : room.the<Buildings>().cities)
        if (garrisonOf(room, cid, lord.uid))
            for (const auto& building : buildings)
                if (building.upgradeTs > end) longest = cid, end = building.upgradeTs;
    return longest;
}

const RoomCityRecord* longestHallWork(Player& lord) {
    auto& room = roomOf(lord);
    const RoomCityRecord* longest = nullptr;
    int64_t end = lord.world.now();
    for (const auto& [cid, city] : room.the<RoomMap>().cities)
        if (city.upgradeTs > end && garrisonOf(room, cid, lord.uid)) longest = &city, end = city.upgradeTs;
    return longest;
}

namespace {
void finish(Room& room, int cid, BuildingRecord& building) {
    building.upgradeTs = 0;
    ++building.bid;
    const auto* city = room.the<RoomMap>().cities.find(cid);
    if (city->uid != nobody) did(room.world.player(city->uid), Deed::builds);
    for (auto* listener : room.listeners())
        if (isParty(*listener, city->uid)) listener->push("City@upRes", building);
}

}  // namespace

std::vector<BuildingRecord> finishWorksIn(Room& room, int cid) {
    std::vector<BuildingRecord> finished;
    for (auto& building : room.the<Buildings>().cities[cid]) {
        if (building.upgradeTs <= room.world.now()) continue;
        finish(room, cid, building);
        finished.push_back(building);
    }
    return finished;
}

void finishHall(Room& room, RoomCityRecord city) {
    city.upgradeTs = 0;
    ++city.level;
    update(room, city);
    if (city.uid != nobody) did(room.world.player(city.uid), Deed::builds);
}

void finishWorks(Room& room) {
    const auto now = room.world.now();
    auto& works = room.the<Buildings>();
    if (!works.nextTs || now < works.nextTs) return;
    works.nextTs = 0;
    for (auto& [cid, buildings] : works.cities)
        for (auto& building : buildings) {
            if (building.upgradeTs && building.upgradeTs <= now) finish(room, cid, building);
            if (building.upgradeTs) willEnd(room, building.upgradeTs);
        }
    for (const auto& [cid, known] : Table(room.the<RoomMap>().cities)) {
        if (known.upgradeTs > now) willEnd(room, known.upgradeTs);
        if (known.upgradeTs && known.upgradeTs <= now) finishHall(room, known);
    }
}
}  // namespace practice
