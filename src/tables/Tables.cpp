#include "Tables.h"

#include "Connection.h"

Tables::Tables() = default;
Tables::~Tables() = default;
Tables::Tables(Tables&&) noexcept = default;
Tables& Tables::operator=(Tables&&) noexcept = default;

void merge(Tables& tables, const Json& from) { merge<Tables>(tables, from); }

Json readTables(const Connection& file) {
    auto tables = Json::object();
    for (const auto& name : fieldNames<Tables>()) tables[name] = file.query("select * from " + name);
    return tables;
}
