#pragma once
#include <filesystem>
#include <set>
#include <string>
#include <string_view>

// The texts of the sources that are written for players to read: they hold a Chinese character.
std::set<std::string> textsOfCode(const std::filesystem::path& folder);
// A layout or picture that the code names and nobody makes is an error; it would only be missed on the screen.
void checkFilesOfCode(const std::filesystem::path& folder, const std::set<std::string>& made);
std::set<std::string> textsOfTables(const std::filesystem::path& folder);

bool isChinese(std::string_view text);
