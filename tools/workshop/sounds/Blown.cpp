#include "Blown.h"

#include "Tone.h"
#include "filters.h"

namespace {
constexpr double release = .14;

// How full the breath is: it comes in softly, leans back a little on a long note and fades.
double breathAt(double time, double length, double attack) {
    const double in = std::min(1.0, time / attack), out = std::clamp((length + release - time) / release, 0.0, 1.0);
    return std::sin(in * std::numbers::pi / 2) * out * out * (.8 + .2 * std::exp(-time / .5));
}
}  // namespace

Wave Blown::operator()(const Note& note) const {
    Wave wave(samples(note.length + release));
    std::vector<Tone> tones(overtones.size());
    std::vector<double> levels(overtones.size());
    Tone wobble;
    wobble.tune(4.7 + note.seed % 8 * .08);
    Noise noise(note.seed);
    Around air;
    double open = 0, opening = 0;
    for (size_t n = 0; n < wave.size(); ++n) {
        const double sway = wobble();
        if (n % step == 0) {
            const double time = seconds(n);
            const double settled = std::clamp((time - .25) / .6, 0.0, 1.0);  // a long note begins to sway
            const double flat = .35 * std::exp(-time / .03);                 // and every note comes from below
            const double hz = pitchAt(note, time, .045) * std::exp2((vibrato * settled * sway - flat) / 12);
            const double full = breathAt(time, note.length, attack) * (1 + .12 * settled * sway);
            opening = (full - open) / step;
            for (size_t k = 0; k < tones.size(); ++k) {
                tones[k].tune(hz * (k + 1));
                levels[k] = overtones[k] * std::pow(full * (.5 + note.strength / 2), .6 * k);
            }
            air.tune(hz * 2, 1);
        }
        open += opening;
        double sound = breath * air(noise()) * (1 + 2 * std::exp(-seconds(n) / .05));
        for (size_t k = 0; k < tones.size(); ++k) sound += levels[k] * tones[k]();
        wave[n] = static_cast<float>(open * sound);
    }
    return wave;
}
