#include "Struck.h"

#include "Tone.h"
#include "filters.h"

Wave Struck::operator()(const Note& note) const {
    Wave wave(samples(std::ranges::max(partials, {}, &Partial::ring).ring));
    for (const auto& partial : partials) {
        Tone tone;
        for (size_t n = 0; n < samples(partial.ring); ++n) {
            if (n % step == 0) {
                const double fall = std::exp2(drop / 12 * std::exp(-seconds(n) / .035));
                tone.tune(pitchAt(note, seconds(n), .05) * partial.pitch * fall, partial.ring);
            }
            wave[n] += static_cast<float>(partial.level * tone());
        }
    }
    Noise noise(note.seed);
    Around blow;
    blow.tune(note.pitches[0].hz * grit, 1);
    for (size_t n = 0; n < std::min(wave.size(), samples(hiss)); ++n)
        wave[n] += static_cast<float>(knock * blow(noise()) * std::exp(-7 * seconds(n) / hiss));
    for (size_t n = 0; n < std::min(wave.size(), samples(soft)); ++n) wave[n] *= static_cast<float>(seconds(n) / soft);
    return wave;
}
