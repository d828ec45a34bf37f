#pragma once
#include "core/Ui.h"
#include "game/store/records/generals.h"

// The back of a general's card: the talent of each star, and every attribute that he has.
void drawSheet(const Ui& ui, const GeneralRecord& general);
