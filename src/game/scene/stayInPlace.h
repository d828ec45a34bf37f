#pragma once
#include <algorithm>
#include <vector>

// Keeps the order of a list that the player has seen for as long as the same people are in it.
inline void stayInPlace(std::vector<int64_t>& listed, std::vector<int64_t> now) {
    if (!std::ranges::is_permutation(now, listed)) listed = std::move(now);
}
