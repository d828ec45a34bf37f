#include "Struck.h"

#include "Tone.h"
#include "filters.h"

Wave Struck::operator()(const Note& note) const {
    Wave wave(samples(std::ranges::max(partials, {}, &Partial::ring).ring));
    Noise noise(note.seed);
    const double top = std::ranges::max(partials, {}, &Partial::pitch).pitch;
    for (const auto& partial : partials) {
        // Each blow lands elsewhere, and a soft one wakes less of what is high.
        const double bright = std::pow(.4 + .6 * std::min(1.0, note.strength), std::log2(std::max(1.0, partial.pitch)));
        const double level = partial.level * bright * (1 + .35 * noise());
        const double late = bloom * partial.pitch / top;
        double awake = 0;
        Tone tone;
        for (size_t n = 0; n < samples(partial.ring); ++n) {
            if (n % step == 0 && (n == 0 || note.pitches.size() > 1 || (drop != 0 && seconds(n) < .3))) {
                const double fall = std::exp2(drop / 12 * std::exp(-seconds(n) / .035));
                tone.tune(pitchAt(note, seconds(n), .05) * partial.pitch * fall, partial.ring);
            }
            if (late > 0) awake += (1 - awake) / (late * rate);
            wave[n] += static_cast<float>(level * (late > 0 ? awake : 1) * tone());
        }
    }
    Around blow;
    blow.tune(note.pitches[0].hz * grit, 1);
    for (size_t n = 0; n < std::min(wave.size(), samples(hiss)); ++n)
        wave[n] += static_cast<float>(knock * blow(noise()) * std::exp(-7 * seconds(n) / hiss));
    for (size_t n = 0; n < std::min(wave.size(), samples(soft)); ++n) wave[n] *= static_cast<float>(seconds(n) / soft);
    return wave;
}
