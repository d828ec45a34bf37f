#pragma once
#include <algorithm>

#include "core/records.h"

// A number of soldiers without a general. As houses raise fractions of a soldier, it is sent and stored times 100.
class Headcount {
public:
    constexpr Headcount() = default;
    constexpr Headcount(std::integral auto soldiers) : hundredths(100 * int64_t(soldiers)) {}
    explicit Headcount(double soldiers) : hundredths(toint(100 * soldiers)) {}

    int whole() const { return fit<int>(hundredths / 100); }
    double exact() const { return double(hundredths) / 100; }

    Headcount& operator+=(Headcount more) { return hundredths += more.hundredths, *this; }
    Headcount& operator-=(Headcount fewer) { return hundredths -= fewer.hundredths, *this; }
    friend Headcount operator+(Headcount one, Headcount other) { return one += other; }
    friend Headcount operator-(Headcount one, Headcount other) { return one -= other; }
    friend auto operator<=>(const Headcount&, const Headcount&) = default;

    friend void read(const Json& value, Headcount& count) {
        constexpr int64_t most = 1'000'000'000'000'000;  // so that numbers from the server can be added up
        ::read(value, count.hundredths);
        count.hundredths = std::clamp(count.hundredths, -most, most);
    }
    friend Json toJson(Headcount count) { return count.hundredths; }

private:
    int64_t hundredths = 0;
};
