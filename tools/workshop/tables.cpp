#include "tables/Tables.h"

#include <algorithm>
#include <regex>

#include "csv.h"
#include "sections.h"
#include "tables/Connection.h"

namespace fs = std::filesystem;

namespace {
// Whether a cell holds what its field takes: a letter among digits must not become a 0 in the game.
template <Number N>
bool fits(const std::string& cell, N number) {
    const auto* end = cell.data() + cell.size();
    const auto read = fromChars(cell.data(), end, number);
    return read.ec == std::errc() && read.ptr == end;
}

bool fits(const std::string&, const std::string&) { return true; }
bool fits(const std::string& cell, Headcount) { return fits(cell, int64_t()); }

template <Record R>
bool fits(const std::string& cell, const R& record) {
    auto pieces = split(cell, ",");
    bool all = true;
    eachField(record, [&](const std::string&, const auto& field) {
        all = all && !pieces.empty() && fits(pieces.front(), field);
        if (!pieces.empty()) pieces.erase(pieces.begin());
    });
    return all && pieces.empty();
}

template <class Item>
bool fits(const std::string& cell, const std::vector<Item>&) {
    const auto pieces = split(cell, separator<Item>);
    return cell.empty() || std::all_of(pieces.begin(), pieces.end(), [](auto& piece) { return fits(piece, Item()); });
}

template <class Field>
Json valueOf(const std::string& cell, const Field&) {
    if constexpr (Number<Field> || std::same_as<Field, Headcount>)
        return toJson(from<Field>(cell));
    else
        return cell;
}

// The source and the struct name the same columns, and each cell is what the struct takes.
template <Record Row>
void check(const std::string& name, const std::vector<CsvRow>& rows) {
    const Row empty;
    const auto& fields = fieldNames<Row>();
    for (const auto& row : rows) {
        for (const auto& [column, cell] : row)
            if (std::find(fields.begin(), fields.end(), column) == fields.end())
                throw std::runtime_error(name + ".csv: the struct has no field for the column " + column);
        eachField(empty, [&](const std::string& column, const auto& field) {
            if (!row.contains(column)) throw std::runtime_error(name + ".csv: no column " + column);
            if (!fits(row.at(column), field))
                throw std::runtime_error(name + ".csv: " + column + " of the row " + row.at(fields.front()) +
                                         " can't be \"" + row.at(column) + '"');
        });
    }
}

template <Record Row>
void write(const Connection& database, const std::string& name, const std::vector<CsvRow>& rows) {
    const Row empty;
    std::string columns, marks;
    eachField(empty, [&](const std::string& column, const auto&) {
        columns += (columns.empty() ? "" : ", ") + ('"' + column + '"');  // some are words of SQL
        marks += marks.empty() ? "?" : ", ?";
    });
    database.query("create table " + name + " (" + columns + ")");
    for (const auto& row : rows) {
        std::vector<Json> values;
        eachField(empty, [&](const std::string& column, const auto& field) {
            values.push_back(valueOf(row.at(column), field));
        });
        database.query("insert into " + name + " values (" + marks + ")", values);
    }
}

// A column whose comment names a table, such as "battle skill (cfg_skill)", holds ids of that table, 0 or less for
// none.
void checkReferences(const Connection& database, const std::string& name, const std::string& source) {
    static const std::regex reference(R"(# (\w+) +number .*\((cfg_\w+)\))");
    for (std::sregex_iterator found(source.begin(), source.end(), reference), end; found != end; ++found) {
        const std::string column = (*found)[1], other = (*found)[2];
        const std::string key = database.query("pragma table_info(" + other + ")")[0]["name"];
        const auto lost = database.query("select " + column + " from " + name + " where " + column + " > 0 and " +
                                         column + " not in (select " + key + " from " + other + ")");
        if (!lost.empty())
            throw std::runtime_error(name + ".csv: " + column + " names " + lost[0][column].dump() + ", which " +
                                     other + " doesn't have");
    }
}

// Calls `act(name, row)` for each table, with an empty row of it.
template <class Act>
void eachTable(Act act) {
    const Tables held;
    const AskedTables asked;
    eachField(
        held, [&]<auto... Keys>(const std::string& name, const Table<Keys...>&) {
            act(name, typename Table<Keys...>::Row());
        });
    eachField(asked, [&]<class Row>(const std::string& name, const std::vector<Row>&) { act(name, Row()); });
}
}  // namespace

// All tables in one file, which only the build's key opens.
Jobs tables(const fs::path& assets) {
    const auto source = [folder = assets / "tables"](const std::string& name) { return folder / (name + ".csv"); };
    std::string recipe = TABLES_KEY;
    eachTable([&](const std::string& name, const auto& row) { recipe += row.fieldList + textOf(source(name)); });

    return {{"res/db/k47.db", recipe, [source](const fs::path& to) {
                 fs::remove(to);
                 const Connection database(to);
                 database.query("begin");
                 eachTable([&]<Record Row>(const std::string& name, const Row&) {
                     const auto rows = readCsv(source(name));
                     check<Row>(name, rows);
                     write<Row>(database, name, rows);
                 });
                 eachTable([&](const std::string& name, const auto&) {
                     checkReferences(database, name, textOf(source(name)));
                 });
                 database.query("commit");
             }}};
}
