#pragma once
#include "core/records.h"

struct VictoryChestRecord;

// The player's victory chests. `Bag` has those in the slots, and those that found none.
bool hasChests();                                      // by his office
void takeChests(const Json& both);                     // as the server tells of them, in any order
void takeSlots(const Json& chests);                    // those in the slots alone
bool chestsWait();                                     // one can be opened, or some are to be chosen from
int64_t secondsLeft(const VictoryChestRecord& chest);  // of its countdown; 0 once it can be opened
