#include "countDown.h"

#include <cmath>

#include "core/Initiative.h"
#include "core/TimeUtils.h"
#include "engine/Clock.h"

namespace {
// A countdown ticks with the clock: however often a screen is redrawn, the end isn't missed.
float untilNextSecond() {
    constexpr float surely = .01f;
    const double now = Clock::now();
    return float(std::floor(now) + 1 - now) + surely;
}
}  // namespace

void countDown(Label& label, int64_t end, Act over) {
    label.setText(TimeUtils::formatTime(double(the<TimeUtils>().secondsUntil(end))));
    label.stopActions();
    const auto tick = [&label, end, over = std::move(over)] {
        if (the<TimeUtils>().secondsUntil(end)) return countDown(label, end, over);
        label.setText(TimeUtils::formatTime(0));
        const Initiative byItself(Initiative::game);
        if (const auto ended = over) ended();
    };
    label.run(act::sequence(act::delay(untilNextSecond()), act::call(tick)));
}
