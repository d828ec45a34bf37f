#pragma once
#include "game/store/records/buildings.h"
#include "practice/RoomMap.h"

namespace practice {
struct Buildings {
    std::map<int, std::vector<BuildingRecord>> cities;
    int64_t nextTs = 0;  // when the next work ends
    RECORD(cities, nextTs)
};

constexpr int buildingPlaces = 10;

bool canGrow(const BuildingRecord& building, int64_t now);

// Each of these is paid from the lord's copper, and refuses what he can't do.
BuildingRecord construct(Player& lord, int cid, int kind, int position);
BuildingRecord upgrade(Player& lord, int64_t building);
RoomCityRecord upgradeHall(Player& lord, int cid);
std::vector<BuildingRecord> upgradeByItself(Player& lord, int cid);      // as often as he ordered
std::pair<int, BuildingRecord*> findBuilding(Player& lord, int64_t id);  // and its city; refuses if it isn't his

// Of his works under way the one that takes longest; nullptr without any.
std::pair<int, BuildingRecord*> longestWork(Player& lord);  // with its city
const RoomCityRecord* longestHallWork(Player& lord);

void finishWorks(Room& room);  // whose time has come
void finish(Room& room, int cid, BuildingRecord& building);
void finishHall(Room& room, RoomCityRecord city);
}  // namespace practice
