#include "wheelRun.h"

namespace {
std::vector<WheelStep> twoRounds() {
    std::vector<WheelStep> steps;
    for (int step = 0; step < 2 * wheelCells; ++step) steps.push_back({step % wheelCells + 1, false});
    return steps;
}

// On its last round it grows slower from field to field.
std::vector<WheelStep> runTo(int stop) {
    auto steps = twoRounds();
    for (int cell = 1; cell <= stop; ++cell) steps.push_back({cell, false});
    for (int way = 1; way <= wheelCells; ++way)
        steps.insert(steps.end(), size_t(way), {(stop + way - 1) % wheelCells + 1, false});
    steps.back().stops = true;
    return steps;
}
}  // namespace

std::vector<WheelStep> wheelRun(const std::vector<int>& stops) {
    constexpr int rest = 10;
    if (stops.size() == 1) return runTo(stops.front());
    auto steps = twoRounds();
    auto next = stops.begin();
    for (int cell = 1; next != stops.end(); cell = cell % wheelCells + 1) {
        const bool isStop = cell == *next;
        steps.push_back({cell, isStop});
        if (!isStop) continue;
        steps.insert(steps.end(), rest - 1, {cell, false});
        ++next;
    }
    return steps;
}
