#pragma once
#include "text.h"

// Fills names into a text whose tags have been read already, so that a name can't contain a tag.
void fillRuns(RteList& runs, const std::vector<std::string>& names);
