#pragma once
#include "practice/Dice.h"
#include "practice/Player.h"

namespace practice {
// On a shelf of the shops that sell equipment.
struct Ware {
    static constexpr int equipment = 1, contract = 2;
    int type = equipment;
    int id = 0;  // of `cfg_equip`, or `cfg_equip_shop`
    int bought = 0;
    RECORD(type, id, bought)
};
using Shelf = std::vector<Ware>;

// A piece of a quality from 1 to 5 that is drawn by these chances in percent; what is left is the first.
Ware drawEquipment(Dice& dice, const std::vector<std::pair<int, int>>& chances);
// Takes the price and gives what was bought, or refuses.
Json sell(Player& buyer, Shelf& shelf, int position);
}  // namespace practice
