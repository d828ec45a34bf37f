#pragma once
#include "core/Ui.h"
#include "tables/generals.h"

// A kind of soldiers on its row: what they are called, do and cost.
void drawArm(const Ui& row, const CfgArmytype& arm);
