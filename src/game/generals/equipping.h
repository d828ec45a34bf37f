#pragma once
#include "game/store/records/items.h"

// Puts a piece on a general. Whoever wears it, and what the general wears in its place, give it up first.
void equip(const EquipRecord& piece, int gid);
void unequip(const EquipRecord& piece);
