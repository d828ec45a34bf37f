#include "Database.h"

#include "core/Config.h"
#include "core/modules.h"
#include "engine/Files.h"
#include "engine/guard.h"
#include "tables/Tables.h"

void Database::connect(const std::string& filePath) {
    disconnect();
    const auto& folder = the<Config>().DOWNLOAD_PATH;
    const auto copy = folder + filePath;
    if (!Files::exists(copy)) {
        logLine("copy db to writable path");
        Files::makeFolder(folder + "res/db/");
        Files::copy(filePath, copy);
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
