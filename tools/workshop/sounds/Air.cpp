#include "Air.h"

#include "filters.h"

namespace {
// Rises to the peak and falls again, without an edge.
double swell(double way, double peak) {
    const double part = way < peak ? way / peak : (1 - way) / (1 - peak);
    return part * part * (3 - 2 * part);
}
}  // namespace

Wave Air::operator()(const Note& note) const {
    Wave wave(samples(note.length));
    Noise noise(note.seed), chance(note.seed + 1);
    Around around, again;
    double grain = 1;
    for (size_t n = 0; n < wave.size(); ++n) {
        if (n % step == 0)
            for (auto* filter : {&around, &again}) filter->tune(pitchAt(note, seconds(n), note.length), width);
        if (grains > 0)
            grain = std::abs(chance()) < grains / rate ? std::abs(chance()) : grain * (1 - grains / linger / rate);
        wave[n] = static_cast<float>(again(around(noise() * grain)) * swell(seconds(n) / note.length, peak));
    }
    return wave;
}
