#pragma once
#include <cmath>
#include <numbers>

#include "Wave.h"

// A sine wave, made by turning a vector a little for each sample.
class Tone {
public:
    void tune(double hz, double ring = 0) {  // `ring` seconds until it is a thousandth; 0 sounds on
        const double turn = 2 * std::numbers::pi * hz / rate;
        const double loss = ring > 0 ? std::pow(.001, 1 / (ring * rate)) : 1;
        cosine = loss * std::cos(turn);
        sine = loss * std::sin(turn);
    }
    double operator()() {
        const double height = y;
        y = sine * x + cosine * y;
        x = cosine * x - sine * height;
        return height;
    }

private:
    double x = 1, y = 0, cosine = 1, sine = 0;
};
