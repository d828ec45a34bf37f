#pragma once
#include "core/Ui.h"
#include "tables/generals.h"

// What a general does in battle, and with whom he does it better.
void drawSkills(const Ui& ui, const CfgGeneral& kind);
