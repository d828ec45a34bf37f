#include "Clock.h"

#include <chrono>
#include <optional>

namespace {
std::optional<double> held;
double stepsTaken = 0;
std::function<void()> stepListener;

template <class Machine>
double seconds() {
    return std::chrono::duration<double>(Machine::now().time_since_epoch()).count();
}
}  // namespace

double Clock::now() { return held ? *held : seconds<std::chrono::system_clock>(); }
double Clock::steady() { return held ? stepsTaken : seconds<std::chrono::steady_clock>(); }
void Clock::set(double now) { held = now; }
bool Clock::stepped() { return held.has_value(); }

void Clock::step(double by) {
    if (!held) return;
    *held += by;
    stepsTaken += by;
    if (stepListener) stepListener();
}

void Clock::onStep(std::function<void()> listener) { stepListener = std::move(listener); }
