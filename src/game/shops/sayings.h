#pragma once
#include <string>
#include <vector>

#include "tables/stories.h"

// What the keeper of a shop may say on an occasion. Some of it is only said to those she knows well, or about one of
// the gifts.
std::vector<const CfgSaying*> sayings(const std::string& occasion, int about = 0);
CfgSaying saying(const std::string& occasion, int about = 0);  // one of them, by chance
