#include "CityBuildInfo.h"

#include <algorithm>

#include "core/Scheduler.h"
#include "game/store/Cities.h"
#include "game/store/news.h"

namespace {
std::vector<CityBuildInfo> summariesOf(const Json& cities) {
    std::vector<CityBuildInfo> all;
    for (const auto& [cid, summary] : cities.items()) {
        all.push_back(from<CityBuildInfo>(summary));
        all.back().cid = int(tonum(Json(cid)));
    }
    return all;
}
}  // namespace

void CitySummaries::open(const Screen& from, const Act& list) {
    asked = now();
    from.ask({"City@getBuildInfo"}, [this, list](const Json& cities) {
        known = summariesOf(cities);
        list();
    });
}

void CitySummaries::follow(const Screen& list) {
    list.hear([this, &list](const CityChanged&) { refresh(list); });
    list.hear([this, &list](const WorksChanged&) {
        ++works;
        refresh(list);
    });
}

// Changes in the same moment cause only one call.
void CitySummaries::refresh(const Screen& list) {
    const auto askOnce = [this, &list] {
        if (now() != asked) fetch(list);
    };
    GameScheduler::performWithDelayGlobal(list.whileShown(askOnce), 0);
}

void CitySummaries::fetch(const Screen& list) {
    asked = now();
    changed.came();
    ask(list);
}

// The answer may lack what has changed since the call was sent.
void CitySummaries::ask(const Screen& list) {
    const auto take = [this, &list](const Json& cities) {
        known = summariesOf(cities);
        if (changed.isNewerThanAnswer()) ask(list);
    };
    list.ask({"City@getBuildInfo"}, take, [this] { asked = {}; });
}

CitySummaries::State CitySummaries::now() const {
    State state{.works = works};
    for (const auto& [cid, city] : the<Cities>().citysInfo)
        if (isHeld(cid)) state.cities.push_back({cid, city.level, city.flag});
    return state;
}

std::vector<CityBuildInfo> CitySummaries::held() const {
    auto cities = known;
    std::erase_if(cities, [](const CityBuildInfo& city) { return !isHeld(city.cid); });
    std::ranges::sort(cities, {}, [](const CityBuildInfo& city) {
        return std::tuple(city.averageLv, cityOf(city.cid).level, city.cid);
    });
    return cities;
}

std::string inAnHour(Headcount soldiers) { return TEXT("{1}/時", toint(soldiers.exact())); }
