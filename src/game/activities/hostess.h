#pragma once
#include <span>

// How the hostess of the tavern explains her house, on the panel of its help.
extern const std::span<const char* const> houseRules;
