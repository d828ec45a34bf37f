#include "Blown.h"

#include "Tone.h"
#include "filters.h"
#include "wood.h"

namespace {
constexpr double release = .14;

// How full the breath is: it comes in softly, leans back a little on a long note, swells again and fades.
double breathAt(double time, double length, double attack) {
    const double in = std::min(1.0, time / attack), out = std::clamp((length + release - time) / release, 0.0, 1.0);
    const double way = std::clamp(time / length, 0.0, 1.0);
    const double swell = length > 1 ? .18 * std::sin(std::numbers::pi * way * way) : 0;
    return std::sin(in * std::numbers::pi / 2) * out * out * (.78 + .22 * std::exp(-time / .4) + swell);
}
}  // namespace

Wave Blown::operator()(const Note& note) const {
    Wave wave(samples(note.length + release));
    std::vector<Tone> tones(overtones.size());
    std::vector<double> levels(overtones.size()), opening(overtones.size());
    Tone wobble;
    wobble.tune(4.6 + note.seed % 8 * .09);
    Noise noise(note.seed), chance(note.seed + 1);
    Below wander(1.5), flutter(9);  // no breath is steady
    Around tube, mouth;
    mouth.tune(3200, 1.2);
    Below rattle(2500);
    for (size_t n = 0; n < wave.size(); ++n) {
        const double time = seconds(n);
        const double drift = 60 * wander(chance()), shake = 25 * flutter(chance());
        const double sway = wobble();
        if (n % step == 0) {
            const double settled = std::clamp((time - .25) / .7, 0.0, 1.0);  // a long note begins to sway
            const double flat = .35 * std::exp(-time / .03);                 // and every note comes from below
            const double bend = vibrato * settled * sway - flat + .03 * drift;
            const double hz = pitchAt(note, time, .045) * std::exp2(bend / 12);
            const double full = breathAt(time, note.length, attack) * (1 + .1 * settled * sway + .06 * shake);
            for (size_t k = 0; k < tones.size(); ++k) {
                tones[k].tune(hz * static_cast<double>(k + 1));
                const double late = 1 - std::exp(-time / (attack * (.2 + .25 * static_cast<double>(k))));
                const double bright = std::pow(full * (.5 + note.strength / 2), .7 * static_cast<double>(k));
                opening[k] = (overtones[k] * full * bright * late - levels[k]) / step;
            }
            tube.tune(hz * 2, .5);
        }
        double tone = 0;
        for (size_t k = 0; k < tones.size(); ++k) tone += (levels[k] += opening[k]) * tones[k]();
        // Air hisses most when the tube lets it out, and before the tone stands.
        const double air = noise() * (.6 + .4 * tone) * (1 + 3 * std::exp(-time / .04));
        const double bent = std::tanh(4 * tone);
        wave[n] = static_cast<float>(tone + buzz * (bent - rattle(bent)) +
                                     breath * breathAt(time, note.length, attack / 2) * (tube(air) + .35 * mouth(air)));
    }
    if (body > 0) resound(wave, box, body);
    return wave;
}
