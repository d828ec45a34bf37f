#pragma once
#include "core/Ui.h"
#include "game/store/records/VictoryChestRecord.h"

// A victory chest in its cell, with how far it is unless it has no slot. Without an id the cell is empty.
void drawChest(const Ui& cell, const VictoryChestRecord& chest, bool inSlot = true);
std::string chestPicture(int kind);
