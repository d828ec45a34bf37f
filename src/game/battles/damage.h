#pragma once
#include "Field.h"

// How many soldiers were lost or won, and how: the signs rise over the unit in a wave.
void showDamageNum(const Field& field, const Army& army, const BattleTargetRecord& target, int loss, float raised);
