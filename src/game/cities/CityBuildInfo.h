#pragma once
#include <cmath>

#include "game/connection/LatestNews.h"
#include "game/scene/Screen.h"
#include "tables/Headcount.h"

// What the server sums up of one of the player's cities.
struct CityBuildInfo {
    int cid = 0;
    std::vector<int> buildNum;  // empty places, residences, markets, farms
    double averageLv = 0, houseLv = 0;
    int64_t upRes = 0;       // when the work on a building ends; 0 none
    Headcount reserveSpeed;  // soldiers who join the reserve in an hour
    RECORD(cid, buildNum, averageLv, houseLv, upRes, reserveSpeed)

    int count(size_t kind) const { return kind < buildNum.size() ? buildNum[kind] : 0; }
};

// All that the player has now, for the lists that show them. They are asked for anew when something was won or built.
class CitySummaries {
public:
    void open(const Screen& from, const Act& list);
    void follow(const Screen& list);
    void fetch(const Screen& list);
    void refresh(const Screen& list);  // if something has changed since the last call

    std::vector<CityBuildInfo> held() const;  // those that need the player most come first

private:
    struct City {
        int cid, level, flag;
        bool operator==(const City&) const = default;
    };
    struct State {
        std::vector<City> cities;
        int works = 0;  // how many have begun or ended
        bool operator==(const State&) const = default;
    };
    State now() const;
    void ask(const Screen& list);

    std::vector<CityBuildInfo> known;
    State asked;
    LatestNews changed;
    int works = 0;
};

struct WorksChanged {};  // on a building in one of the player's cities

inline double oneDecimal(double average) { return std::round(average * 10) / 10; }
std::string inAnHour(Headcount soldiers);  // "13/時"
