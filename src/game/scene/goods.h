#pragma once
#include "core/Ui.h"
#include "game/store/records/items.h"

// A cell with something that can be owned: the layouts' piece "goods". A tap on it tells what it is.
void drawItem(Widget& cell, int itemid, int64_t amount = 0);  // 0 tells no amount; item 0 leaves the cell empty
void drawEquip(Widget& cell, const EquipRecord& piece);       // with the levels it has gained
