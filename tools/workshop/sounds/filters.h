#pragma once
#include <algorithm>
#include <cmath>
#include <numbers>

#include "Wave.h"

// A gentle low-pass filter.
class Below {
public:
    explicit Below(double hz) : open(1 - std::exp(-2 * std::numbers::pi * hz / rate)) {}
    double operator()(double in) { return low += open * (in - low); }

private:
    double open, low = 0;
};

// A band-pass filter: a `width` of 0.1 whistles, one of 2 hisses.
class Around {
public:
    void tune(double hz, double width) {
        pitch = std::tan(std::numbers::pi * std::min(hz, 15000.0) / rate);
        loss = width;
    }
    double operator()(double in) {
        const double high = (in - low - (loss + pitch) * band) / (1 + pitch * (pitch + loss));
        const double middle = band + pitch * high;
        band = middle + pitch * high;
        low += 2 * pitch * middle;
        return middle * loss;
    }

private:
    double pitch = 0, loss = 1, low = 0, band = 0;
};
