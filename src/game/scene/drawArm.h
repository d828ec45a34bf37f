#pragma once
#include "core/Ui.h"
#include "tables/generals.h"

// A kind of soldiers on its row, "DlgArmItem.csb".
void drawArm(const Ui& row, const CfgArmytype& arm);
