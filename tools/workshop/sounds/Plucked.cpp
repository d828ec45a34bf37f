#include "Plucked.h"

#include "filters.h"
#include "wood.h"

namespace {
// What the string loses in one turn: a filter that lets the low tones ring for `low` seconds
// and those of 4 kHz for `high`.
struct Loss {
    double keep, smooth;

    Loss(double hz, double low, double high) : keep(std::pow(.001, 1 / (hz * low))) {
        const double power = std::pow(.001, 2 / hz * (1 / high - 1 / low));
        const double a = 1 - power, b = 1 - power * std::cos(2 * std::numbers::pi * 4000 / rate);
        smooth = a < 1e-9 ? 0 : (b - std::sqrt(b * b - a * a)) / a;
    }
    double delay(double hz) const {
        const double turn = 2 * std::numbers::pi * hz / rate;
        return std::atan2(smooth * std::sin(turn), 1 - smooth * std::cos(turn)) / turn;
    }
};

// The wave between the samples, by the curve through the four around the place.
double between(const Wave& wave, double place) {
    if (place < 1) return 0;
    const auto at = static_cast<size_t>(place);
    const double t = place - static_cast<double>(at);
    const float* w = &wave[at];
    return w[-1] * -t * (t - 1) * (t - 2) / 6 + w[0] * (t + 1) * (t - 1) * (t - 2) / 2 -
           w[1] * (t + 1) * t * (t - 2) / 2 + w[2] * (t + 1) * t * (t - 1) / 6;
}

// The nail pushes the string aside and lets it go; the push comes back from the near end turned over.
Wave pluck(double hz, double touch, double nail, unsigned seed) {
    constexpr double wood = .2;  // seconds that the body sounds on after a knock
    const auto back = static_cast<size_t>(std::max(1.0, touch * rate / hz));
    Wave push(samples(wood) + back);
    Noise scratch(seed);
    Below finger(nail), mass(1.5 * hz);
    for (size_t n = 3; n < samples(.03); ++n) {  // the string is read between samples, a few at a time
        const double force = mass(finger((n == 3) + .08 * scratch() * std::exp(-seconds(n) / .0025)));
        push[n] += static_cast<float>(force);
        push[n + back] -= static_cast<float>(force);
    }
    return push;
}
}  // namespace

// What the string gives back of a push, in `part` of its time.
Wave Plucked::swing(const Note& note, const Wave& push, double part, double tune) const {
    const double hz = note.pitches[0].hz, shorter = std::sqrt(220 / hz);
    const Loss loss(hz, ring * shorter * part, gleam * shorter * std::sqrt(part));
    Wave string(samples(std::min(ring * shorter, note.free)));
    double turn = 0, held = 0;
    for (size_t n = 0; n < string.size(); ++n) {
        if (n % step == 0) {
            const double time = seconds(n), pulled = .1 * note.strength * std::exp(-time / .05);
            const double pressing = std::clamp(std::min((time - .3) / .4, (note.length - time) / .2), 0.0, 1.0);
            const double bend = press * pressing * (1 - std::cos(2 * std::numbers::pi * 5.1 * (time - .3))) / 2;
            const double pitch = pitchAt(note, time, .12) * tune * std::exp2((pulled + bend) / 12);
            turn = rate / pitch - loss.delay(pitch);
        }
        held = loss.keep * (1 - loss.smooth) * between(string, static_cast<double>(n) - turn) + loss.smooth * held;
        string[n] = static_cast<float>((n < push.size() ? push[n] : 0) + held);
    }
    return string;
}

// A string swings in two directions: against the wood, which soon has taken it all, and along it, for long.
// As they are never quite in tune, the tone lives.
Wave Plucked::operator()(const Note& note) const {
    auto push = pluck(note.pitches[0].hz, touch, nail * (.4 + note.strength), note.seed);
    resound(push, box, body);  // as good as the whole tone, and much shorter
    auto all = swing(note, push, .45, 1);
    const auto along = swing(note, push, 1, 1.0006);
    for (size_t n = 0; n < all.size(); ++n) all[n] += .6f * along[n];
    return all;
}
