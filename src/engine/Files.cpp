#include "Files.h"

#include <unistd.h>

#include <cstdio>
#include <deque>
#include <filesystem>
#include <fstream>
#include <unordered_map>

namespace fs = std::filesystem;

namespace {
std::deque<std::string> folders;
std::unordered_map<std::string, std::string> found;
std::string shippedFolder, writableFolder;

// Flushes to the disk: otherwise a later renaming may get there before the content.
bool writeThrough(const std::string& path, const std::string& content) {
    auto* file = std::fopen(path.c_str(), "wb");
    if (!file) return false;
    const bool written = std::fwrite(content.data(), 1, content.size(), file) == content.size() &&
                         std::fflush(file) == 0 && fsync(fileno(file)) == 0;
    return std::fclose(file) == 0 && written;
}
}  // namespace

void Files::searchFirst(const std::string& folder) {
    std::erase(folders, folder);
    folders.push_front(folder);
    found.clear();
}

std::string Files::find(const std::string& name) {
    const auto known = found.find(name);
    if (known != found.end()) return known->second;
    const auto all = findAll(name);
    return found[name] = all.empty() ? "" : all.front();
}

std::vector<std::string> Files::findAll(const std::string& name) {
    if (fs::path(name).is_absolute()) return exists(name) ? std::vector{name} : std::vector<std::string>();
    std::vector<std::string> paths;
    for (const auto& folder : folders)
        if (exists(folder + name)) paths.push_back(folder + name);
    return paths;
}

void Files::forgetFolders() {
    folders.clear();
    found.clear();
}

void Files::purge() { found.clear(); }

const std::string& Files::shipped() { return shippedFolder; }
void Files::setShipped(std::string folder) { shippedFolder = fs::path(folder) / ""; }

const std::string& Files::writable() { return writableFolder; }

void Files::setWritable(std::string folder) {
    makeFolder(folder);
    writableFolder = fs::path(folder) / "";
}

std::optional<std::string> Files::read(const std::string& name) { return readFrom(find(name)); }

std::optional<std::string> Files::readFrom(const std::string& path) {
    std::error_code failed;
    const auto size = fs::file_size(path, failed);
    std::string content(failed ? 0 : size, 0);
    if (failed || !std::ifstream(path, std::ios::binary).read(content.data(), std::streamsize(size)))
        return std::nullopt;
    return content;
}

bool Files::write(const std::string& path, const std::string& content) {
    const auto half = path + ".new";
    std::error_code failed;
    if (writeThrough(half, content))
        fs::rename(half, path, failed);
    else
        failed = std::make_error_code(std::errc::io_error);
    if (failed) remove(half);
    found.clear();
    return !failed;
}

bool Files::exists(const std::string& path) {
    std::error_code ignored;
    return fs::exists(path, ignored);
}

bool Files::copy(const std::string& from, const std::string& to) {
    const auto content = read(from);
    return content && write(to, *content);
}

bool Files::makeFolder(const std::string& path) {
    std::error_code failed;
    fs::create_directories(path, failed);
    return !failed;
}

void Files::remove(const std::string& path) {
    std::error_code ignored;
    fs::remove_all(path, ignored);
    found.clear();
}
