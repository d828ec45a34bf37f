#pragma once
#include "game/store/records/VictoryChestRecord.h"
#include "practice/Player.h"

namespace practice {
// The victory chests of a player. The first that isn't ready counts down, the others wait.
struct Chests {
    std::vector<VictoryChestRecord> slots, overflow;  // what found no slot waits until the player has chosen
    int defeated = 0;                                 // lords, since the last chest for it
    RECORD(slots, overflow, defeated)
};

Chests& chestsOf(Player& player);                 // as they stand now
void giveChest(Player& player, int kind);         // of `cfg_victorybox`
void rewardVictory(Player& lord, bool alone);     // two chests for a victory without an ally, else one
void rewardDefeat(Player& lord);                  // of another lord: a small chest for every second
void discarded(Player& player, int64_t howMany);  // each gives the next one some hours
}  // namespace practice
