#pragma once
#include "text.h"

// Names go into a text whose tags have been read already: what looks like a tag in them is none.
void fillRuns(RteList& runs, const std::vector<std::string>& names);
