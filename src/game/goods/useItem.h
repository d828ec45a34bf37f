#pragma once
#include "game/scene/Screen.h"

struct CfgItem;

// What the bag's button does with an item: most are used up at once, some lead to another screen or ask first.
bool canUse(const CfgItem& item);  // where the player is now
void useItem(const Screen& bag, int itemid);

void playUse(int itemid);  // how it sounds
