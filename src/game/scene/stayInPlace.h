#pragma once
#include <algorithm>
#include <vector>

// Whoever comes or goes makes a list anew. As long as the same people are in it, everybody stays where the player has
// seen him.
inline void stayInPlace(std::vector<int64_t>& listed, std::vector<int64_t> now) {
    if (!std::ranges::is_permutation(now, listed)) listed = std::move(now);
}
