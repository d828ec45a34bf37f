#include "Database.h"

#include <filesystem>

#include "core/Config.h"
#include "core/modules.h"
#include "engine/Files.h"
#include "engine/guard.h"
#include "tables/Tables.h"

namespace {
bool isNewer(const std::string& file, const std::string& than) {
    std::error_code none;  // a file that isn't there is older than any
    return std::filesystem::last_write_time(file, none) > std::filesystem::last_write_time(than, none);
}
}  // namespace

void Database::connect(const std::string& filePath) {
    disconnect();
    const auto shipped = Files::shipped() + filePath;
    const auto copy = the<Config>().DOWNLOAD_PATH + filePath;
    if (isNewer(shipped, copy)) {
        logLine("copy db to writable path");
        Files::makeFolder(the<Config>().DOWNLOAD_PATH + "res/db/");
        Files::copy(shipped, copy);
    }
    if (Files::exists(copy))
        local_db.emplace(copy);
    else
        logLine("local database " + filePath + " connect failed");
}

Json Database::tables() const { return readTables(open()); }

const Connection& Database::open() const {
    if (!local_db) throw std::runtime_error("database not inited");
    return *local_db;
}
