#pragma once
#include "game/scene/Screen.h"
#include "game/store/records/generals.h"

// A general gives his stars and his awakening back for the souls that they have cost. It takes a card, or gold after
// the month's free ones.
bool canResetStars(const GeneralRecord& general);
void resetStars(const Screen& screen, const GeneralRecord& general);
