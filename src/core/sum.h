#pragma once
#include <algorithm>
#include <cstdint>
#include <limits>

// The sum, or the nearest that the type can hold with either sign: what comes from outside may be of any size.
constexpr int64_t sum(int64_t a, int64_t b) {
    constexpr int64_t most = std::numeric_limits<int64_t>::max();
    int64_t all = 0;
    if (__builtin_add_overflow(a, b, &all)) return b > 0 ? most : -most;
    return std::max(all, -most);
}
