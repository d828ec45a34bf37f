#pragma once
#include <fast_float/fast_float.h>

#include <charconv>
#include <cmath>

// std::from_chars, which supports only whole numbers on most phones. Infinity counts as out of range.
template <class Number, class... Base>
std::from_chars_result fromChars(const char* from, const char* end, Number& number, Base... base) {
    if constexpr (std::is_floating_point_v<Number>) {
        Number read = 0;
        const auto [last, wrong] = fast_float::from_chars(from, end, read);
        const bool finite = std::isfinite(read);
        if (wrong == std::errc() && finite) number = read;
        return {last, finite ? wrong : std::errc::result_out_of_range};
    } else {
        return std::from_chars(from, end, number, base...);
    }
}
