#pragma once
#include "fight.h"

namespace practice {
// Adds what both sides learn from it, and the report that they read.
void reward(const Battle& battle, Outcome& outcome);
}  // namespace practice
