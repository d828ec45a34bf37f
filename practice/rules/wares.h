#pragma once
#include "game/store/records/shops.h"
#include "practice/Dice.h"
#include "practice/Player.h"

namespace practice {
// A piece of a quality from 1 to 5 that is drawn by these chances in percent; what is left is the first.
Ware drawEquipment(Dice& dice, const std::vector<std::pair<int, int>>& chances);
void put(Shelf& shelf, const Ware& ware);  // unless the same lies there already
// Takes the price and gives what was bought, or refuses.
Json sell(Player& buyer, Shelf& shelf, int position);
}  // namespace practice
