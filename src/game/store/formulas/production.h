#pragma once
#include <cmath>

#include "game/store/records/GameMode.h"
#include "game/store/records/buildings.h"
#include "tables/CityType.h"
#include "tables/Tables.h"

// In the contests of camps all this goes twice as fast.
constexpr int paceOf(int mode) { return mode == GameMode::EMPEROR || mode == GameMode::WGEMPEROR ? 2 : 1; }

// The wounded who go back to a city's reserve in an hour.
inline double healedInAnHour(const Tables& tables, int office, int mode) {
    const auto* row = tables.cfg_office.find(office);
    return row ? row->restoreSpeed.exact() * paceOf(mode) : 0;
}

// What a city yields in an hour.
struct Production {
    double population = 0;
    double reserve = 0, coin = 0, food = 0;  // whole numbers
};

// As the player is shown it, and as the server pays it.
inline Production productionOf(const Tables& tables, int cityType, int hallLevel, int office, int mode,
                               const std::vector<BuildingRecord>& buildings) {
    constexpr int highestResidence = 10'020;
    const auto* hall = tables.cfg_city_level.find(rowAtLevel(cityType, hallLevel));
    const auto* bonus = tables.cfg_office.find(office);
    if (!hall || !bonus) return {};

    Production made;
    made.reserve = hall->population / 10. * paceOf(mode);
    for (const auto& building : buildings) {
        const auto* row = tables.cfg_building.find(building.bid);
        if (!row) continue;
        const double speed = double(row->speed) * paceOf(mode);
        if (building.bid > 10'000 && building.bid <= highestResidence) {
            made.population += speed;
            made.reserve += speed / 10;
        } else {
            (building.kind() == BuildingRecord::market ? made.coin
             : building.kind() == BuildingRecord::farm ? made.food
                                                       : made.reserve) += speed;
        }
    }
    const auto raise = [&](double& rate, int percent) {
        rate = std::floor((.01 * hall->add + 1) * rate * (1 + .01 * percent));
    };
    raise(made.reserve, bonus->reserve);
    raise(made.coin, bonus->coin);
    raise(made.food, bonus->food);
    return made;
}
