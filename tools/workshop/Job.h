#pragma once
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// One file of the package and how it is made.
struct Job {
    std::string file;    // its path in the package, such as "res/resources/btns/btn_1050.png"
    std::string recipe;  // all that the result depends on; the file is made again when this text changes
    std::function<void(const std::filesystem::path& to)> make;
};
using Jobs = std::vector<Job>;

// Makes what is missing or out of date on all cores, and removes what no job makes any more.
// A job that throws is named with its error; false if there was one.
bool carryOut(const Jobs& jobs, const std::filesystem::path& package);

// A source file's text; a missing one is an error that names it.
std::string textOf(const std::filesystem::path& file);
// An error unless all of it is on the disk.
void write(const std::filesystem::path& file, const std::string& text);
