#include "loudness.h"

#include "filters.h"

float highest(const Wave& wave) {
    float peak = 0;
    for (const float sample : wave) peak = std::max(peak, std::abs(sample));
    return peak;
}

double loudness(std::span<const float> wave, size_t stretch) {
    Below bass(150), middle(1500);
    double sum = 0;
    std::vector<double> sums = {0};  // the power of all before each step
    for (size_t n = 0; n < wave.size(); ++n) {
        const double heard = wave[n] - bass(wave[n]), bright = heard + .6 * (heard - middle(heard));
        sum += bright * bright;
        if (n % step == step - 1) sums.push_back(sum);
    }
    const auto steps = std::min(stretch / step, sums.size() - 1);
    double most = 1e-9;
    for (size_t n = steps; n < sums.size(); ++n) most = std::max(most, sums[n] - sums[n - steps]);
    return 10 * std::log10(most / static_cast<double>(steps * step));
}

double times(double decibels) { return std::pow(10, decibels / 20); }
