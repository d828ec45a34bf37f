#include "guideRoom.h"

#include <algorithm>
#include <set>
#include <vector>

#include "engine/Image.h"
#include "game/store/ConfigMap.h"
#include "game/store/UserData.h"
#include "tables/cities.h"

namespace {
constexpr int tutorialCities[] = {10051, 10086, 10061, 10043, 10035, 10028, 10022, 10029, 10018, 10023};
constexpr Size cloudSize{752, 232}, apart{700, 200};

// What belongs to a city, with its names and its flag.
Rect placeOf(const CfgCity& city) {
    constexpr Size reach{240, 230};
    return {float(city.x) - reach.width / 2, float(city.y) - reach.height / 2, reach.width, reach.height};
}

std::set<int> clearCities() {
    const auto& user = the<UserData>();
    std::set<int> clear(std::begin(tutorialCities), std::end(tutorialCities));
    for (const auto& [cid, city] : user.citysInfo) {
        const auto* config = user.isSelf(city.uid) ? user.getCfgCityInfoByCid(cid) : nullptr;
        if (!config) continue;
        clear.insert(cid);
        clear.insert(config->relation.begin(), config->relation.end());
    }
    return clear;
}
}  // namespace

bool isGuideRoom() { return the<UserData>().isNormal() && the<UserData>().roomInfo.type == 0; }

void layFog(Node& map) {
    if (auto* before = map.child("node_fog")) before->remove();
    auto& fog = map.add(make<Node>());
    fog.setName("node_fog");
    std::vector<Rect> clear;
    for (const int cid : clearCities())
        if (const auto* city = the<UserData>().getCfgCityInfoByCid(cid)) clear.push_back(placeOf(*city));

    const auto& land = the<ConfigMap>();
    int number = 0;
    for (float y = 0; y < land.MAP_HEIGHT; y += apart.height)
        for (float x = 0; x < land.MAP_WIDTH; x += apart.width) {
            const Rect place{x, y, cloudSize.width, cloudSize.height};
            const int shape = 1 + ++number % 3 % 2;
            if (std::ranges::any_of(clear, [&](const Rect& city) { return city.meets(place); })) continue;
            auto& cloud = fog.add(make<Image>("guide/clound" + std::to_string(shape) + ".png"));
            cloud.setAnchor({0, 0});
            cloud.setScale(2);
            cloud.setPosition({x, y});
        }
}
