#include "Tables.h"

#include "Connection.h"

Tables::Tables() = default;
Tables::~Tables() = default;
Tables::Tables(const Tables&) = default;
Tables& Tables::operator=(const Tables&) = default;

void merge(Tables& tables, const Json& from) { merge<Tables>(tables, from); }

Json toJson(const Tables& tables) { return toJson<Tables>(tables); }

Json readTables(const Connection& file) {
    auto tables = Json::object();
    for (const auto& name : fieldNames<Tables>()) tables[name] = file.query("select * from " + name);
    return tables;
}
