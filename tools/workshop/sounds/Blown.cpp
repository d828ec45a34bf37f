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

// The tones of a tube or a string; the higher ones wake later, and need more breath.
class Harmonics {
public:
    Harmonics(const std::vector<double>& strengths, double attack)
        : strengths(strengths), attack(attack), tones(strengths.size()), levels(tones.size()), changes(tones.size()) {}

    void aim(double hz, double full, double push, double time) {
        for (size_t k = 0; k < tones.size(); ++k) {
            const auto above = static_cast<double>(k);
            tones[k].tune(hz * (above + 1));
            const double awake = 1 - std::exp(-time / (attack * (.2 + .25 * above)));
            changes[k] = (strengths[k] * full * std::pow(full * push, .7 * above) * awake - levels[k]) / step;
        }
    }
    double operator()() {
        double all = 0;
        for (size_t k = 0; k < tones.size(); ++k) all += (levels[k] += changes[k]) * tones[k]();
        return all;
    }

private:
    const std::vector<double>& strengths;
    double attack;
    std::vector<Tone> tones;
    std::vector<double> levels, changes;
};

// Noise that the tube colours, and some that escapes at the mouth.
class Hiss {
public:
    explicit Hiss(unsigned seed) : noise(seed) { mouth.tune(3200, 1.2); }
    void tune(double hz) { tube.tune(hz * 2, .5); }
    double operator()(double loud) {
        const double sound = loud * noise();
        return tube(sound) + .35 * mouth(sound);
    }

private:
    Noise noise;
    Around tube, mouth;
};
}  // namespace

Wave Blown::operator()(const Note& note) const {
    Wave wave(samples(note.length + release));
    Harmonics harmonics(overtones, attack);
    Hiss air(note.seed);
    Tone wobble;
    wobble.tune(4.6 + note.seed % 8 * .09);
    Noise chance(note.seed + 1);
    Below wander(1.5), flutter(9), rattle(2500);  // no breath is steady
    for (size_t n = 0; n < wave.size(); ++n) {
        const double time = seconds(n), sway = wobble();
        const double drift = 60 * wander(chance()), shake = 25 * flutter(chance());
        if (n % step == 0) {
            const double settled = std::clamp((time - .25) / .7, 0.0, 1.0);  // a long note begins to sway
            const double flat = .35 * std::exp(-time / (.65 * slide));       // and every note comes from below
            const double bend = vibrato * settled * sway - flat + .03 * drift;
            const double hz = pitchAt(note, time, slide) * std::exp2(bend / 12);
            const double full = breathAt(time, note.length, attack) * (1 + .1 * settled * sway + .06 * shake);
            harmonics.aim(hz, full, .5 + note.strength / 2, time);
            air.tune(hz);
        }
        const double tone = harmonics(), bent = std::tanh(4 * tone);
        // Air hisses most when the tube lets it out, and before the tone stands.
        const double hiss =
            breathAt(time, note.length, attack / 2) * (.6 + .4 * tone) * (1 + 3 * std::exp(-time / .04));
        wave[n] = static_cast<float>(tone + buzz * (bent - rattle(bent)) + breath * air(hiss));
    }
    if (body > 0) resound(wave, box, body);
    return wave;
}
