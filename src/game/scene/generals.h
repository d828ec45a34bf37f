#pragma once
#include "core/Ui.h"
#include "game/store/records/generals.h"

// In a list, for `fillList`: the portraits take their time to load.
constexpr int cardsAtOnce = 3;

// Draws a general on his card, the layouts' piece "general", as his owner has him; one whom nobody owns by his id
// alone: `drawGeneral(card, {.gid = gid})`.
void drawGeneral(const Ui& card, const GeneralRecord& general);

// What he is doing, as a ribbon on the card: he serves another as a lieutenant, marches, holds a city, or waits.
void drawDuty(const Ui& card, const GeneralRecord& general);

// How many soldiers he has of those he can lead, as a bar.
void drawTroops(const Ui& card, int soldiers, int atMost);

// Which kind of soldiers he leads, as a sign.
void drawArmSign(const Ui& card, int armytype);

// Darkens the card if he can't be had. A picture on it may tell why, such as `iconPicture(1093)`, "not owned".
void darkenGeneral(const Ui& card, bool dark, const std::string& why = {});
