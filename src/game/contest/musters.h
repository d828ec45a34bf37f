#pragma once
#include <span>

// What happened while a lord called men to his banner for the emperor's contest; {1} is how many came or went. Nobody
// does in the second.
extern const std::span<const char* const> musters;
