#pragma once
#include <string>

// The animation of what lies on a unit, by its id in `cfg_buff`; from 1001 on it is what that awakened skill brings.
// Empty if there is none.
const std::string& buffAnimation(int type);
