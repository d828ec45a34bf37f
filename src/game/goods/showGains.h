#pragma once
#include "game/store/rewards.h"

// Takes over what several of an item have brought, and tells the player: of contracts with a little story, of packs
// with pictures that stay, of anything else in passing.
void showGains(int itemid, int64_t used, const Rewards& rewards);
