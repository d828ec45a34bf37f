#pragma once
#include <string>
#include <utility>
#include <vector>

// The lines of a text, split into their first word and the rest. Empty lines and comments are ignored.
std::vector<std::pair<std::string, std::string>> namedLines(const std::string& text);
