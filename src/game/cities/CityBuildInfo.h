#pragma once
#include <cmath>

#include "core/records.h"

// What the server sums up of one of the player's cities. Soldiers are counted times 100.
struct CityBuildInfo {
    int cid = 0;
    std::vector<int> buildNum;  // empty places, residences, markets, farms
    double averageLv = 0, houseLv = 0;
    int64_t upRes = 0, upCity = 0;  // when the work on a building, on the hall ends; 0 none
    double reserveSpeed = 0, hurtArmy = 0;
    int64_t flag = 0;  // when a war flag was planted; 0 none
    RECORD(cid, buildNum, averageLv, houseLv, upRes, upCity, reserveSpeed, hurtArmy, flag)

    int count(size_t kind) const { return kind < buildNum.size() ? buildNum[kind] : 0; }
};

// Those that need the player most come first.
std::vector<CityBuildInfo> summariesOf(const Json& cities);

inline double oneDecimal(double average) { return std::round(average * 10) / 10; }
std::string inAnHour(double times100);  // "13/時"
