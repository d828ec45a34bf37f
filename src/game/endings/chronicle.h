#pragma once
#include <string>

struct RoomRole;

// How a lord came to rule, year by year, for those with whom he shares it. He may rule together with an ally.
std::string chronicle(const RoomRole& victor, const std::string& ally = "");
