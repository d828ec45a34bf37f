#pragma once
#include <string>
#include <vector>

#include "game/store/records/generals.h"

std::string portraitOf(const GeneralRecord& general);  // on his card; empty if nobody has that id

// For a long list of the player's generals, as each card is drawn: the portraits around it are read meanwhile, before
// they come into sight.
void readPortraits(const std::vector<int>& gids, int around);
