#pragma once
#include "core/Ui.h"
#include "tables/generals.h"

// On the codex's card: what `drawArm` tells of them, and the soldiers themselves.
void drawArmCard(const Ui& card, const CfgArmytype& arm);
