#pragma once
#include <cmath>
#include <limits>
#include <type_traits>
#include <utility>

// The number, or the nearest that the type can hold: what comes from outside may be of any size.
template <class To, class From>
To fit(From number) {
    using Limits = std::numeric_limits<To>;
    if constexpr (std::is_floating_point_v<To> || std::is_same_v<From, bool>) {
        return To(number);
    } else if constexpr (std::is_floating_point_v<From>) {
        if (std::isnan(number)) return 0;
        if (number <= From(Limits::min())) return Limits::min();
        return number >= From(Limits::max()) ? Limits::max() : To(number);
    } else {
        return std::in_range<To>(number) ? To(number) : number < 0 ? Limits::min() : Limits::max();
    }
}
