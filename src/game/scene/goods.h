#pragma once
#include "core/Ui.h"

struct EquipRecord;

std::string itemPicture(int itemid);  // of anything that can be owned; empty if nothing has that id
inline std::string currencyPicture(int itemid) { return "resources/icons/icon_00" + std::to_string(itemid) + ".png"; }

// Its own words; those of a tool for battles also say how it is used.
std::string describeItem(int itemid, const std::string& words);

// A cell with something that can be owned: the layouts' piece "goods". A tap on it tells what it is.
void drawItem(Widget& cell, int itemid, int64_t amount = 0);  // 0 tells no amount; item 0 leaves the cell empty
void drawEquip(Widget& cell, const EquipRecord& piece);       // with the levels it has gained
