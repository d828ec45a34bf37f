#pragma once
#include "game/store/records/events.h"
#include "practice/Player.h"

namespace practice {
// Gives a general, or his souls if the player has him already. Returns the card for it.
Json recruitGeneral(Player& me, int gid);

// For a while one general at a time can be won by recruiting for gold.
Event limitedRecruit(World& world);
Favour& favourOf(Player& me);    // refuses while it isn't on
bool hasAnother(Player& me);     // who could take his place
void chooseAnother(Player& me);  // he comes, and his favour begins anew
int woo(Player& me);             // by a recruit; returns him once he comes, otherwise 0
}  // namespace practice
