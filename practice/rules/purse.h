#pragma once
#include "practice/RoomMap.h"

namespace practice {
// What a lord has in the room. Each refuses if it isn't enough, and tells him what is left.
void payCoin(Player& lord, int64_t coin);
void payFood(Player& lord, int64_t food);
void tellPurse(Player& lord);

// One may hurry most things with gold or with the card of a tactic, some with several. The client takes off the price
// by itself.
void payTactic(Player& lord, int tactic, int payment, int cards = 1);
void payHealing(Player& lord, int payment, int cards);  // its gold goes by the time that a card takes to make
}  // namespace practice
