#pragma once
#include <string>

// Whether a typed name or message holds signs that the server refuses. The player reads which.
bool holdsRefusedSigns(const std::string& text);
