#include "Flick.h"

namespace {
constexpr float shortest = .025f;    // seconds; a single frame may be too short to tell a speed
constexpr float longestRest = .08f;  // a finger that rests longer before it lets go doesn't flick
constexpr float friction = 2.2f;     // how fast it slows down, as a share of the speed a second
}  // namespace

void Flick::press() { *this = {}; }

void Flick::sweep(Vec by) {
    swept = swept + by;
    rested = 0;
    if (measured < shortest) return;
    speed = swept * (1 / measured);
    swept = {};
    measured = 0;
}

void Flick::wait(float time) {
    measured += time;
    rested += time;
}

void Flick::release() {
    if (rested > longestRest) stop();
}

Vec Flick::advance(float elapsed) {
    const float left = std::exp(-friction * elapsed);
    const Vec way = speed * ((1 - left) / friction);
    speed = speed * left;
    return way;
}
