#pragma once

// What costs the same for everybody: in gold, if nothing else is said.
namespace prices {
constexpr int silverPack = 100, silverInPack = 50'000;

constexpr int marketRestock = 96;
constexpr int mysteryRestock = 50;

constexpr int otherGeneral = 200;  // to be won by recruiting
constexpr int toast = 200;         // with a guest of the tavern

constexpr int newName = 100;
constexpr int escape = 50'000;  // silver: from the emperor's harem
}  // namespace prices
