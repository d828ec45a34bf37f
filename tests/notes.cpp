#include "notes.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

namespace {
const pid_t run = getpid();  // of the process that shares out the tests

std::filesystem::path file() { return std::filesystem::temp_directory_path() / ("notes" + std::to_string(run)); }
}  // namespace

void note(const std::string& line) { std::ofstream(file(), std::ios::app) << line + "\n"; }

std::set<std::string> allNotes() {
    std::ifstream written(file());
    std::set<std::string> lines;
    for (std::string line; std::getline(written, line);) lines.insert(line);
    return lines;
}

void forgetNotes() { std::filesystem::remove(file()); }
