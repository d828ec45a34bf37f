#pragma once
#include <string>
#include <vector>

#include "game/store/records/generals.h"

// On a general's card. Empty if nobody has that id.
struct CardPictures {
    std::string back, portrait, frame;
};
CardPictures picturesOf(const GeneralRecord& general);

// For a long list of the player's generals, as each card is drawn: the pictures of those around it are read meanwhile,
// before they come into sight.
void readPortraits(const std::vector<int>& gids, int around);
