#include "Database.h"

#include "core/Config.h"
#include "core/modules.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/guard.h"
#include "tables/Tables.h"

namespace {
bool isWhole(const Connection& file) {
    const bool empty = file.query("select name from sqlite_master limit 1").empty();
    return !empty && file.query("pragma quick_check").front().front() == "ok";
}
}  // namespace

// A copy that was damaged is made anew. Where there is no room for one, the packaged file has to do.
void Database::connect(const std::string& filePath) {
    const auto& config = the<Config>();
    const auto& home = config.DOWNLOAD_PATH.empty() ? Files::writable() : config.DOWNLOAD_PATH;  // until the start
    const auto shipped = Files::shipped() + filePath, copy = home + filePath;
    const bool isThere = Files::exists(copy);
    if (isThere && !config.GAME_IS_DEBUG) {  // developers change the packaged one
        if (openWhole(copy)) return;
        Settings::set("apk_version", "");  // after the next start the patches come again
    }
    if (!isThere) logLine("copy db to writable path");
    Files::makeFolder(home + "res/db/");
    const bool copied = Files::copy(shipped, copy);
    if (!(copied && openWhole(copy)) && !openWhole(shipped)) logLine("local database " + filePath + " connect failed");
}

bool Database::openWhole(const std::string& path) try {
    disconnect();
    if (!Files::exists(path)) return false;
    local_db.emplace(path);
    if (!isWhole(*local_db)) disconnect();
    return local_db.has_value();
} catch (const std::exception& error) {
    logLine(path + ": " + error.what());
    disconnect();
    return false;
}

Json Database::tables() const { return readTables(open()); }

const Connection& Database::open() const {
    if (!local_db) throw std::runtime_error("database not inited");
    return *local_db;
}
