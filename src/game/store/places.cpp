#include "places.h"

void dropEmptyEnd(std::vector<int>& gids) {
    while (!gids.empty() && !gids.back()) gids.pop_back();
}

Json placesForServer(std::vector<int> gids) {
    dropEmptyEnd(gids);
    if (gids.empty()) return Json::object();
    auto places = Json::array();
    for (const int gid : gids) places.push_back(gid ? Json(gid) : Json());
    return places;
}
