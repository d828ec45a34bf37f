#pragma once
#include "fillList.h"

// Fills a list as `fillList` does, but its rows come into sight one after the other. Called again, those that are there
// are drawn anew at once, and only the others take their turn. `list.removeChildren()` lets it begin again.
void fillInTurn(ScrollView& list, const std::string& layout, int count, const DrawRow& draw);
