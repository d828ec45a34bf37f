#pragma once
#include <cstdint>

// What the cards of tactics do, and gold in their place.
namespace tactics {
enum class Payment { gold = 1, card };  // as calls name it

constexpr int64_t inACard = 80'000;  // copper or food
constexpr int conscription = 101;    // an item: how often soldiers were raised today is counted as its uses

// The workshop takes new work until so many seconds of it wait.
constexpr int64_t mostWaiting = 36'000;

// Work ends at once for a piece of gold for each ten minutes begun.
constexpr int64_t goldFor(int64_t seconds) { return (seconds + 599) / 600; }
}  // namespace tactics
