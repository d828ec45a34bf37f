#pragma once
#include "text.h"

// One short message at a time rises in the middle of the screen, above everything; the next one replaces it.
void showTextTip(const std::string& text, Color color = {}, float size = 25);

// Several entries, two narrow ones to a line.
void showRichtextTip(const std::vector<RteList>& entries);
void showRichtextTip2(const std::vector<RteList>& entries);  // wider, every entry in its column
