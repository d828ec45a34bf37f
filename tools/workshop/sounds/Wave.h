#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

constexpr double rate = 44100;    // samples a second
using Wave = std::vector<float>;  // silence is 0, full swing -1 to 1

constexpr size_t samples(double seconds) { return static_cast<size_t>(seconds * rate); }
constexpr double seconds(size_t samples) { return static_cast<double>(samples) / rate; }

// What moves slowly, such as a gliding pitch, is worked out anew only after so many samples.
constexpr size_t step = 32;

// Hiss that is the same in every build.
class Noise {
public:
    explicit Noise(unsigned seed) : state(seed * 2654435761u + 1) {}
    double operator()() {
        state = state * 1664525u + 1013904223u;
        return static_cast<int32_t>(state) / 2147483648.0;
    }

private:
    uint32_t state;
};
