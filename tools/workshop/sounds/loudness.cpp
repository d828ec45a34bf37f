#include "loudness.h"

#include "filters.h"

float highest(const Wave& wave) {
    float peak = 0;
    for (const float sample : wave) peak = std::max(peak, std::abs(sample));
    return peak;
}

double loudness(std::span<const float> wave, size_t stretch) {
    Below bass(150), middle(1500);
    std::vector<double> power(1);  // of all samples before
    for (const float sample : wave) {
        const double heard = sample - bass(sample), bright = heard + .6 * (heard - middle(heard));
        power.push_back(power.back() + bright * bright);
    }
    stretch = std::min(stretch, wave.size());
    double most = 1e-12;
    for (size_t n = stretch; n < power.size(); n += step) most = std::max(most, power[n] - power[n - stretch]);
    return 10 * std::log10(most / static_cast<double>(stretch));
}

double times(double decibels) { return std::pow(10, decibels / 20); }
