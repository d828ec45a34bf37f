#pragma once
#include <span>

// What happened while a lord called men to his banner for the emperor's contest; {1} is how many came or went. In the
// second one nobody does.
extern const std::span<const char* const> musters;
