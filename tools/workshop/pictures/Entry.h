#pragma once
#include <filesystem>
#include <utility>
#include <vector>

#include "formula.h"

// A line of a picture catalogue, as a designer writes it.
struct Entry {
    std::string place;  // its file and line
    std::string path, look, size;
    Values values;
    std::vector<std::pair<std::string, std::string>> states = {{"", ""}};  // by the ending of the picture's name
    std::string family;  // "1..41", "a,b,c" or the name of a table; empty for a single picture
    std::string only;    // a member for which this gives nothing or 0 has no picture
};

std::vector<Entry> readEntries(const std::filesystem::path& folder);

// What the members of an entry's family differ in, for those that have a picture.
std::vector<Values> membersOf(const Entry& entry, const std::filesystem::path& tables);

// The words of a line; "quotation marks" and {formulas} hold blanks together.
std::vector<std::string> wordsOf(const std::string& line);
