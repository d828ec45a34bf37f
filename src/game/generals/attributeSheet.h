#pragma once
#include "core/Ui.h"
#include "game/store/records/generals.h"
#include "tables/generals.h"

// The back of a general's card: the talent of each star, and every attribute that he has.
void drawSheet(const Ui& ui, const GeneralRecord& general);

std::string talentOf(const CfgGeneral& kind, int star);  // "武勇一：武勇 +6"
