#include "Connection.h"

#define SQLITE_HAS_CODEC 1
#include <sqlcipher/sqlite3.h>

#include <stdexcept>

namespace {
using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

void bind(sqlite3_stmt* statement, int place, const Json& value) {
    if (value.is_number_integer()) {
        sqlite3_bind_int64(statement, place, value.get<int64_t>());
    } else if (value.is_number()) {
        sqlite3_bind_double(statement, place, value.get<double>());
    } else if (value.is_string()) {
        const auto& text = value.text();
        sqlite3_bind_text(statement, place, text.data(), int(text.size()), SQLITE_TRANSIENT);
    }
}

Json cell(sqlite3_stmt* row, int column) {
    switch (sqlite3_column_type(row, column)) {
        case SQLITE_INTEGER:
            return sqlite3_column_int64(row, column);
        case SQLITE_FLOAT:
            return sqlite3_column_double(row, column);
        case SQLITE_TEXT:
            return reinterpret_cast<const char*>(sqlite3_column_text(row, column));
        default:
            return nullptr;
    }
}
}  // namespace

Connection::Connection(const std::string& path) : file(nullptr, sqlite3_close) {
    sqlite3* opened = nullptr;
    const int failed = sqlite3_open(path.c_str(), &opened);
    file.reset(opened);
    if (failed) throw std::runtime_error(path + ": " + sqlite3_errmsg(opened));
    sqlite3_key(opened, TABLES_KEY, sizeof TABLES_KEY - 1);
    query("pragma kdf_iter = 1");  // the key lies in every client: deriving it slowly would only delay the start
}

Json Connection::query(const std::string& sql, const std::vector<Json>& values) const {
    sqlite3_stmt* prepared = nullptr;
    const auto check = [&](int result) {
        if (result != SQLITE_OK && result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(file.get()));
    };
    check(sqlite3_prepare_v2(file.get(), sql.c_str(), int(sql.size()), &prepared, nullptr));
    const Statement statement(prepared, sqlite3_finalize);
    for (size_t i = 0; i < values.size(); ++i) bind(prepared, int(i + 1), values[i]);

    auto rows = Json::array();
    int result;
    while ((result = sqlite3_step(prepared)) == SQLITE_ROW) {
        auto& row = rows.push_back(Json::object());
        for (int i = 0; i < sqlite3_column_count(prepared); ++i)
            row[sqlite3_column_name(prepared, i)] = cell(prepared, i);
    }
    check(result);
    return rows;
}
