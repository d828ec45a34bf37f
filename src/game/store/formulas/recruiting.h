#pragma once
#include <cstdint>

// What both sides know of recruiting.
namespace Recruiting {
enum Kind { withOrders = 1, withGold, free };  // of `cfg_recruit`

constexpr bool isFaction(int force) { return force >= 1 && force <= 4; }  // anything else is none

// The souls for a general whom the player has already.
constexpr int soulsOf(int quality) {
    constexpr int souls[] = {0, 10, 30, 150, 1000};
    return quality < 1 || quality > 4 ? 0 : souls[quality];
}

// Every so many recruits for gold, one is sure to bring a purple or an orange general.
constexpr int sureEvery = 5;
constexpr int untilSure(int recruits) { return sureEvery - recruits % sureEvery; }  // 1: the next one

// Seconds from one free recruit to the next.
constexpr int64_t freeEvery(int office) { return office >= 5 ? 39'600 : 79'200; }
}  // namespace Recruiting
