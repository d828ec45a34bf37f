#include "race.h"

#include <algorithm>

#include "practice/World.h"
#include "practice/rules/Match.h"
#include "practice/rules/contest.h"
#include "practice/rules/ends.h"

namespace practice {
namespace {
constexpr double begins = 2, ends = 22;  // hours of the match; it lasts for a day

// How many camps may be left by now. In the end it is one, or three if a player is there: he has to win by himself.
size_t placesNow(Room& room, bool forPlayer) {
    constexpr double toBeat = 3;
    const double last = forPlayer ? toBeat : 1;
    const double left = std::clamp((ends - hoursOfWar(room)) / (ends - begins), 0., 1.);
    return size_t(std::ceil(last + left * std::max(0., double(room.the<RoomMap>().camps.size()) - last)));
}

std::pair<int, Headcount> strengthOf(const RoomMap& map, int64_t camp) {
    int cities = 0;
    Headcount soldiers;
    for (const auto& [cid, city] : map.cities) {
        if (city.camp != camp) continue;
        ++cities;
        for (const auto& [position, share] : *map.garrisons.find(cid)) soldiers += share.reserve;
    }
    return {cities, soldiers};
}
}  // namespace

bool isOutrun(Room& room, int64_t camp) {
    const auto& map = room.the<RoomMap>();
    if (map.mode != GameMode::EMPEROR || hoursOfWar(room) < begins) return false;
    auto left = campsLeft(room);
    const auto all = left.size();
    const auto players = std::erase_if(left, [&room](int64_t other) { return hasPlayer(room, other); });
    if (left.empty() || all <= placesNow(room, players > 0)) return false;
    return std::ranges::min(left, {}, [&map](int64_t other) { return strengthOf(map, other); }) == camp;
}
}  // namespace practice
