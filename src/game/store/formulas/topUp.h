#pragma once
#include <algorithm>
#include <optional>

#include "gameDay.h"

// Whether a package of gold brings more than it says; without a time it was never bought.
inline bool bringsBonus(int flag, std::optional<int64_t> lastBought, int64_t now) {
    constexpr int everyDay = 1;
    if (!lastBought) return flag != 0;
    return flag == everyDay && gameDay(*lastBought) < gameDay(now);
}

// Prices of events, and the limits of minors, are in one of these, as `cfg_charge` numbers them.
constexpr int dollars = 1, yuan = 2;

// A package counts toward the limit of minors by its number, not by its price: 1 is the smallest.
constexpr int countedFor(int limitCurrency, int package) {
    constexpr int steps[2][6] = {{5, 10, 20, 50, 100, 100}, {6, 30, 68, 128, 328, 648}};
    return steps[limitCurrency == yuan][std::clamp(package, 1, 6) - 1];
}
