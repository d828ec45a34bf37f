#pragma once
#include <vector>

// The light of the lucky wheel passes one field after the other until it has stopped on those that the server named.
struct WheelStep {
    int cell;
    bool stops;
};
constexpr int wheelCells = 14;

std::vector<WheelStep> wheelRun(const std::vector<int>& stops);
