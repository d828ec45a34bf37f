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

// Where his longest work is under way.
int cityOfLongestWork(Player& lord);                  // 0: nowhere
const RoomCityRecord* longestHallWork(Player& lord);  // nullptr: nowhere

void finishWorks(Room& room);                                    // whose time has come
std::vector<BuildingRecord> finishWorksIn(Room& room, int cid);  // at once, but for the hall
void finishHall(Room& room, RoomCityRecord city);
}  // namespace practice
