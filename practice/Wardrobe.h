#pragma once
#include "core/records.h"

namespace practice {
// The looks that a player has won, beside those that everybody has: until when; -1 is for good.
struct Wardrobe {
    std::map<int, int64_t> skins;   // of the lord
    std::map<int, int64_t> cities;  // of his cities
    int city = 1;                   // the one that they have
    RECORD(skins, cities, city)
};

inline bool hasLook(const std::map<int, int64_t>& looks, int look, int64_t now) {
    const auto found = looks.find(look);
    return found != looks.end() && (found->second < 0 || found->second > now);
}
}  // namespace practice
