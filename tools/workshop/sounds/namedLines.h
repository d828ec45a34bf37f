#pragma once
#include <string>
#include <utility>
#include <vector>

// The lines of a text, parted into their first word and the rest. Empty lines and comments count for nothing.
std::vector<std::pair<std::string, std::string>> namedLines(const std::string& text);
