#pragma once
#include "engine/Widget.h"
#include "game/store/records/EquipRecord.h"

// Puts a piece on a general. It is taken off its wearer first, and the general's old piece off him.
void equip(const EquipRecord& piece, int gid);
void unequip(const EquipRecord& piece);
void tellDifference(const EquipRecord* piece, const EquipRecord* before);  // to the general; either may be missing

// One of his three places, 1 to 3: what he wears there, if anything.
const EquipRecord* wornBy(int gid, int slot);
void drawSlot(Widget& cell, int gid, int slot);  // it takes no taps of its own
