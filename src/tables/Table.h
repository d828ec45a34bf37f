#pragma once
#include "core/records.h"

// The rows of one table by its key columns:
//     Table<&CfgGstar::star, &CfgGstar::quality> cfg_gstar;
//     if (const auto* row = cfg_gstar.find(3, 2)) pay(row->soul);
//     for (const auto& [quality, row] : *cfg_gstar.find(3)) ...
// `update` takes whole rows and parts of rows, with the keys that are in them:
//     marches.update(push);
template <auto Key, auto... More>
class Table {
    template <class Row, class Column>
    static Row rowOf(Column Row::*);
    template <class Row, class Column>
    static Column columnOf(Column Row::*);
    template <class R, auto... Keys>
    struct Below {
        using Type = Table<Keys...>;
    };
    template <class R>
    struct Below<R> {
        using Type = R;
    };

public:
    using Row = decltype(rowOf(Key));
    using value_type = Row;
    using Column = decltype(columnOf(Key));
    using Entry = typename Below<Row, More...>::Type;  // a row, or the table of the next key

    // What is under these keys; nullptr if there is nothing.
    template <class... Others>
    auto find(const Column& key, const Others&... others) const {
        return lookUp<const Entry>(entries, key, others...);
    }
    template <class... Others>
    auto find(const Column& key, const Others&... others) {
        return lookUp<Entry>(entries, key, others...);
    }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    size_t size() const { return entries.size(); }

    // A later row takes the place of an earlier one with the same keys.
    void add(Row row) {
        auto& entry = entries[row.*Key];
        if constexpr (sizeof...(More) == 0)
            entry = std::move(row);
        else
            entry.add(std::move(row));
    }

    // Merges what `part` has into the row with its keys, which is made if there is none.
    Row& update(const Json& part) {
        auto& entry = entries[from<Row>(part).*Key];
        if constexpr (sizeof...(More) == 0) {
            merge(entry, part);
            return entry;
        } else {
            return entry.update(part);
        }
    }
    void erase(const Column& key) { entries.erase(key); }

private:
    template <class Found, class... Others>
    static auto lookUp(auto& entries, const Column& key, const Others&... others) {
        const auto found = entries.find(key);
        Found* entry = found == entries.end() ? nullptr : &found->second;
        if constexpr (sizeof...(others) == 0)
            return entry;
        else
            return entry ? entry->find(others...) : nullptr;
    }

    std::map<Column, Entry> entries;
};

template <auto... Keys>
void read(const Json& rows, Table<Keys...>& table) {
    table = {};
    if (!rows.is_structured()) return;  // a scalar would count as a row
    for (const auto& row : rows) table.add(from<typename Table<Keys...>::Row>(row));
}

template <HasItems Rows>
requires requires { typename Rows::Row; }
Json toJson(const Rows& table) {
    auto rows = Json::array();
    for (const auto& [key, entry] : table)
        if (auto below = toJson(entry); below.is_array())
            for (auto& row : below) rows.push_back(std::move(row));
        else
            rows.push_back(std::move(below));
    return rows;
}
