#include "Plucked.h"

#include <array>

#include "filters.h"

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
    const auto back = static_cast<size_t>(std::max(1.0, touch * rate / hz));
    Wave push(samples(.012) + back);
    Noise scratch(seed);
    Below finger(nail), mass(1.5 * hz);
    for (size_t n = 3; n < push.size() - back; ++n) {  // the string is read between samples, a few at a time
        const double force = mass(finger((n == 3) + .05 * scratch() * std::exp(-seconds(n) / .002)));
        push[n] += static_cast<float>(force);
        push[n + back] -= static_cast<float>(force);
    }
    return push;
}

// The wooden body answers at a few pitches of its own. A bent string also holds a steady pull, which no ear needs.
Wave resound(const Wave& string, double share) {
    Wave all(string.size());
    Below pull(30);
    std::array<Around, 5> wood;
    for (size_t k = 0; k < wood.size(); ++k) wood[k].tune(std::array{112, 205, 330, 480, 790}[k], .11);
    for (size_t n = 0; n < all.size(); ++n) {
        const double swing = string[n] - pull(string[n]);
        double answer = 0;
        for (auto& part : wood) answer += part(swing);
        all[n] = static_cast<float>((1 - share) * swing + share * answer);
    }
    return all;
}
}  // namespace

Wave Plucked::operator()(const Note& note) const {
    const double hz = note.pitches[0].hz;
    const double shorter = std::sqrt(220 / hz);
    const Loss loss(hz, ring * shorter, gleam * shorter);
    const auto push = pluck(hz, touch, nail * (.4 + note.strength), note.seed);
    Wave string(samples(ring * shorter));
    double turn = 0, held = 0;
    for (size_t n = 0; n < string.size(); ++n) {
        if (n % step == 0) {
            const double pitch = pitchAt(note, seconds(n), .08);
            turn = rate / pitch - loss.delay(pitch);
        }
        held = loss.keep * (1 - loss.smooth) * between(string, static_cast<double>(n) - turn) + loss.smooth * held;
        string[n] = static_cast<float>((n < push.size() ? push[n] : 0) + held);
    }
    return resound(string, body);
}
