#pragma once
#include "Turn.h"

// Arrows, bolts and stones, one from each soldier who shoots.
void showArmArrow(const Turn& turn, Vec aim);

// The wall's soldiers stand in three columns; each shoots at the places before it.
void showArrow(const Turn& turn, int slot, float after);
constexpr int wallColumn(int slot) {
    constexpr int columns[] = {2, 1, 3};
    return columns[(slot + 2) % 3];
}
