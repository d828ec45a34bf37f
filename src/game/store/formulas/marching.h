#pragma once
#include <cstdint>
#include <set>
#include <vector>

// How far it is, how long it takes and what it costs to march, and to bring soldiers without a general.
namespace marching {
constexpr int secondsForStep = 120, secondsForAttack = 480;  // from a city to the next; more to a city of others
constexpr int mostArmies = 18;                               // in a city
constexpr int nightPrice = 10;                               // times the food, to attack a lord at night
constexpr int quickerInLuoyang = 4;                          // times
constexpr int mostHurries = 2;                               // of a march

inline int seconds(int steps, bool toOwnCity) { return steps * secondsForStep + (toOwnCity ? 0 : secondsForAttack); }
inline int64_t food(int64_t soldiers, int seconds) { return soldiers * seconds / secondsForStep; }

// From midnight to eight in the morning, in China.
inline bool isNight(int64_t ts) { return (ts % 86'400 + 28'800) % 86'400 <= 28'800; }

struct Reached {
    int cid = 0, steps = 0;
};

// The cities that an army can get to from `start`, the nearest first. It passes only those that `isFriendly`; the
// others are where it ends.
template <class Map, class Friendly>
std::vector<Reached> reach(const Map& cities, int start, Friendly isFriendly) {
    std::vector<Reached> found = {{start, 0}};
    std::set<int> known = {start};
    for (size_t i = 0; i < found.size(); ++i) {
        const auto from = found[i];
        const auto* city = cities.find(from.cid);
        if (!city || (from.steps && !isFriendly(from.cid))) continue;
        for (const int neighbour : city->relation)
            if (cities.find(neighbour) && known.insert(neighbour).second) found.push_back({neighbour, from.steps + 1});
    }
    found.erase(found.begin());
    return found;
}
}  // namespace marching
