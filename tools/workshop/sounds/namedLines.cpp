#include "namedLines.h"

#include <sstream>

std::vector<std::pair<std::string, std::string>> namedLines(const std::string& text) {
    std::vector<std::pair<std::string, std::string>> all;
    std::istringstream lines(text);
    for (std::string line, name, rest; std::getline(lines, line);) {
        std::istringstream words(line);
        if (!(words >> name) || name[0] == '#') continue;
        std::getline(words, rest);
        all.emplace_back(name, rest);
    }
    return all;
}
