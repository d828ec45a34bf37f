#include "formula.h"

#include <sqlcipher/sqlite3.h>

#include <memory>
#include <stdexcept>

#include "core/values.h"

namespace {
template <auto close>
struct Closer {
    void operator()(auto* thing) const { close(thing); }
};
using Database = std::unique_ptr<sqlite3, Closer<sqlite3_close>>;
using Query = std::unique_ptr<sqlite3_stmt, Closer<sqlite3_finalize>>;

sqlite3* calculator() {
    thread_local const Database database = [] {
        sqlite3* opened = nullptr;
        sqlite3_open(":memory:", &opened);
        return Database(opened);
    }();
    return database.get();
}

bool isNumber(const std::string& text) {
    char* end = nullptr;
    std::strtod(text.c_str(), &end);
    return !text.empty() && !*end;
}

std::string resultOf(const std::string& formula, const Values& values) {
    if (const auto value = values.find(formula); value != values.end()) return value->second;

    std::string row;
    for (const auto& [name, value] : values) row += (row.empty() ? "? AS " : ", ? AS ") + name;
    const auto sql = "SELECT (" + formula + ") FROM (SELECT " + row + ")";
    sqlite3_stmt* prepared = nullptr;
    if (sqlite3_prepare_v2(calculator(), sql.c_str(), -1, &prepared, nullptr) != SQLITE_OK)
        throw std::runtime_error("{" + formula + "}: " + sqlite3_errmsg(calculator()));
    const Query query(prepared);
    int column = 0;
    for (const auto& [name, value] : values) {
        if (isNumber(value))
            sqlite3_bind_double(prepared, ++column, std::stod(value));
        else
            sqlite3_bind_text(prepared, ++column, value.data(), int(value.size()), SQLITE_STATIC);
    }
    if (sqlite3_step(prepared) != SQLITE_ROW || sqlite3_column_type(prepared, 0) == SQLITE_NULL)
        throw std::runtime_error("{" + formula + "} gives nothing");
    if (sqlite3_column_type(prepared, 0) == SQLITE_FLOAT) return textForm(sqlite3_column_double(prepared, 0));
    return reinterpret_cast<const char*>(sqlite3_column_text(prepared, 0));
}

template <class Form>
std::string filledWith(const std::string& text, const Values& values, Form form) {
    std::string result;
    for (size_t at = 0; at < text.size();) {
        const auto open = text.find('{', at);
        result.append(text, at, open - at);
        if (open == std::string::npos) break;
        at = open + 1;
        if (text.compare(at, 1, " ") == 0) {
            result += '{';
            continue;
        }
        const auto end = text.find('}', at);
        if (end == std::string::npos) throw std::runtime_error("no } after " + text.substr(open, 20));
        result += form(resultOf(text.substr(at, end - at), values));
        at = end + 1;
    }
    return result;
}

std::string escaped(const std::string& text) {
    std::string result;
    for (const char letter : text)
        result += letter == '&' ? "&amp;" : letter == '<' ? "&lt;" : letter == '"' ? "&quot;" : std::string(1, letter);
    return result;
}
}  // namespace

std::string filled(const std::string& text, const Values& values) {
    return filledWith(text, values, [](const std::string& value) { return value; });
}

std::string filledXml(const std::string& xml, const Values& values) { return filledWith(xml, values, escaped); }
