#pragma once
#include <iterator>
#include <random>

#include "core/records.h"

namespace practice {
// Chance, the same again from the same seed.
struct Dice {
    uint32_t state = 1;
    RECORD(state)

    void seed(int64_t id, int64_t now) { state = uint32_t(id * 7919 + now); }

    int roll(int below) {  // 0 to below - 1
        std::minstd_rand chance(state);
        state = uint32_t(chance());
        return int(state % uint32_t(below));
    }
    auto& any(auto& all) { return *std::next(std::begin(all), roll(int(std::size(all)))); }  // there must be one
};
}  // namespace practice
