#pragma once
#include <cstdint>

// Before a match begins, and in the contests at night, main cities can't be attacked: a shield over them tells so.
// Returns the highest type of city that has one, 0 if none has.
int shieldedType(int64_t now);
