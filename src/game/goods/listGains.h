#pragma once
#include "core/alerts.h"

// What was gained, in a message that stays until it is read.
void listGains(const std::string& title, const std::vector<RteList>& lines, Act read = {});
