#include <algorithm>

#include "game/cities/Buildings.h"
#include "game/cities/CityBuildInfo.h"
#include "game/connection/push.h"
#include "game/store/Cities.h"
#include "game/store/news.h"
#include "game/store/records/GovernmentEvent.h"

PUSH(City, government, const GovernmentEvent& event) {
    auto& waiting = the<Cities>().MyGovernments[event.cid];
    if (std::ranges::count(waiting, event.id, &GovernmentEvent::id)) return;
    waiting.push_back(event);
    tell(AffairsChanged{event.cid});
}

PUSH(City, upRes, const BuildingRecord& building) {
    the<Buildings>().update(building);
    tell(WorksChanged{});
}

PUSH(City, upRess, const std::vector<BuildingRecord>& buildings) {
    for (const auto& building : buildings) upRes(building);
}

// The same comes with the news of the map.
static const PushHandler elsewhere({"City@infoUpdate", "City@reserveUp"});
