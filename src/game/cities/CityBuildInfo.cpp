#include "CityBuildInfo.h"

#include <algorithm>

#include "cityOf.h"
#include "core/text.h"

std::vector<CityBuildInfo> summariesOf(const Json& cities) {
    std::vector<CityBuildInfo> all;
    for (const auto& [cid, summary] : cities.items()) {
        all.push_back(from<CityBuildInfo>(summary));
        all.back().cid = int(tonum(Json(cid)));
    }
    std::ranges::sort(all, {}, [](const CityBuildInfo& city) {
        return std::tuple(city.averageLv, cityOf(city.cid).level, city.cid);
    });
    return all;
}

std::string inAnHour(double times100) { return TEXT("{1}/時", toint(times100 / 100)); }
