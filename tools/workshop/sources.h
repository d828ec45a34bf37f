#pragma once
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <string_view>

// Each file below the folder that ends in one of these: ".cpp".
void eachFile(const std::filesystem::path& folder, const std::set<std::string>& kinds,
              const std::function<void(const std::filesystem::path&)>& use);

// The texts of the sources that are written for players to read: they hold a Chinese character.
std::set<std::string> textsOfCode(const std::filesystem::path& folder);
// A layout or picture that the code names and nobody makes is an error; it would only be missed on the screen.
void checkFilesOfCode(const std::filesystem::path& folder, const std::set<std::string>& made);
std::set<std::string> textsOfTables(const std::filesystem::path& folder);

bool isChinese(std::string_view text);
