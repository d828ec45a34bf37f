#pragma once
#include "core/Ui.h"
#include "game/store/records/generals.h"

// Draws a general on his card, the layouts' piece "general", as his owner has him; one whom nobody owns by his id
// alone: `drawGeneral(card, {.gid = gid})`.
void drawGeneral(const Ui& card, const GeneralRecord& general);

// What he is doing, as a ribbon on the card: he serves another as a lieutenant, marches, holds a city, or waits.
void drawDuty(const Ui& card, const GeneralRecord& general);
