#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/fromChars.h"
#include "fit.h"
#include "strings.h"
#include "values.h"

// A record lists its fields once; reading, merging and writing follow from the list:
//     struct MarchRecord {
//         int64_t id = 0;
//         int tarcid = 0;                 // the city it marches to
//         std::vector<TroopRecord> army;  // records nest, in lists and maps too
//         std::optional<int64_t> btime;   // tells a value that is missing from a 0
//         RECORD(id, tarcid, army, btime)
//     };
//     auto march = from<MarchRecord>(reply);
//     merge(march, push);
// A name that C++ keeps for itself has a _ behind it here: `auto_` is "auto".
#define RECORD(...)                                        \
    static constexpr const char* fieldList = #__VA_ARGS__; \
    void with(auto act) { act(__VA_ARGS__); }              \
    void with(auto act) const { act(__VA_ARGS__); }

template <class T>
concept Record = HasFields<T>;
template <class T>
concept Number = std::is_arithmetic_v<T> && !std::is_same_v<T, bool>;

std::vector<std::string> namesIn(const char* fieldList);

template <Record R>
const std::vector<std::string>& fieldNames() {
    static const auto names = namesIn(R::fieldList);
    return names;
}

// Calls `act(name, field)` for each field in the order of the list.
template <Record R, class Act>
void eachField(R& record, Act act) {
    auto name = fieldNames<std::remove_const_t<R>>().begin();
    record.with([&](auto&... field) { (act(*name++, field), ...); });
}

// Each `read` leaves the field as it is if the value is of another kind. Lists and maps are replaced whole,
// records are merged.
template <class Item>
void read(const Json& value, std::vector<Item>& list);
template <class Key, class Item>
void read(const Json& value, std::map<Key, Item>& map);
template <class Item>
void read(const Json& value, std::optional<Item>& field);
template <Record R>
void read(const Json& value, R& record);
template <Record R>
void merge(R& record, const Json& from);

inline void read(const Json& value, Json& field) { field = value; }

void read(const Json& value, std::string& field);
void read(const Json& value, bool& field);

// The server sends some numbers as text.
template <Number N>
void read(const Json& value, N& field) {
    if (value.is_boolean())
        field = value.get<bool>();
    else if (value.is_number())
        field = value.get<N>();
    else if (value.is_string()) {
        const auto text = trimmed(value.text());
        const auto wrong = fromChars(text.data(), text.data() + text.size(), field).ec;
        if (wrong == std::errc::result_out_of_range && std::is_integral_v<N>)
            field = fit<N>(text.starts_with('-') ? -HUGE_VAL : HUGE_VAL);
    }
}

extern template void read(const Json& value, int& field);
extern template void read(const Json& value, int64_t& field);
extern template void read(const Json& value, double& field);

// A field and how its type is read or written: what all records share is compiled once.
struct FieldToRead {
    void* field;
    void (*read)(const Json& value, void* field);
};
struct FieldToWrite {
    const void* field;
    Json (*write)(const void* field);
};
void mergeFields(const std::vector<std::string>& names, std::span<const FieldToRead> fields, const Json& from);
void readPieces(const std::string& text, std::span<const FieldToRead> fields);
Json fieldsToJson(const std::vector<std::string>& names, std::span<const FieldToWrite> fields);

template <class Value>
void readField(const Json& value, void* field) {
    read(value, *static_cast<Value*>(field));
}

template <Record R, class Act>
void withReaders(R& record, const Act& act) {
    record.with([&](auto&... field) {
        const FieldToRead fields[] = {{&field, readField<std::remove_reference_t<decltype(field)>>}...};
        act(std::span<const FieldToRead>(fields));
    });
}

// Tables and some replies write short lists as text: numbers "3,17,20", records "1,500;2,20".
template <Record R>
void read(const Json& value, R& record) {
    if (!value.is_string()) return merge(record, value);
    withReaders(record, [&](auto fields) { readPieces(value.text(), fields); });
}

template <class Item>
constexpr const char* separator = std::is_arithmetic_v<Item> || std::is_same_v<Item, std::string> ? "," : ";";

template <class Item>
void read(const Json& value, std::vector<Item>& list) {
    if (!value.is_array() && !value.is_string()) return;
    list.clear();
    if (value.is_array())
        for (const auto& item : value) read(item, list.emplace_back());
    else
        for (const auto& piece : split(value.text(), separator<Item>))
            if (!piece.empty()) read(Json(piece), list.emplace_back());
}

template <class Key, class Item>
void read(const Json& value, std::map<Key, Item>& map) {
    if (!value.is_object() && !value.empty()) return;  // an empty map may come as an empty list
    map.clear();
    for (const auto& [name, item] : value.items()) {
        Key key{};
        read(Json(name), key);
        read(item, map[key]);
    }
}

template <class Item>
void read(const Json& value, std::optional<Item>& field) {
    read(value, field ? *field : field.emplace(Item()));
}

// Copies the fields that `from` has, and leaves the others as they are.
template <Record R>
void merge(R& record, const Json& from) {
    withReaders(record, [&](auto fields) { mergeFields(fieldNames<R>(), fields, from); });
}

template <class Value>
Value from(const Json& json) {
    Value value{};
    read(json, value);
    return value;
}

template <Record R>
Json toJson(const R& record);
template <HasItems List>
Json toJson(const List& list);
template <class Key, class Item>
Json toJson(const std::map<Key, Item>& map);
template <class Item>
Json toJson(const std::optional<Item>& field);

inline const Json& toJson(const Json& value) { return value; }
inline Json toJson(const std::string& text) { return text; }

template <HasItems List>
Json toJson(const List& list) {
    auto json = Json::array();
    for (const auto& item : list) json.push_back(toJson(item));
    return json;
}

template <class Key, class Item>
Json toJson(const std::map<Key, Item>& map) {
    auto json = Json::object();
    for (const auto& [key, item] : map) json[from<std::string>(key)] = toJson(item);
    return json;
}

template <class Item>
Json toJson(const std::optional<Item>& field) {
    return field ? toJson(*field) : Json();
}

template <class Value>
Json writeField(const void* field) {
    return toJson(*static_cast<const Value*>(field));
}

template <Record R>
Json toJson(const R& record) {
    Json json;
    record.with([&](const auto&... field) {
        const FieldToWrite fields[] = {{&field, writeField<std::remove_cvref_t<decltype(field)>>}...};
        json = fieldsToJson(fieldNames<R>(), fields);
    });
    return json;
}

// A record goes into Json as any other value does: `Json{{"role", role}}`.
Json::Json(const HasItems auto& value) : Json(toJson(value)) {}
Json::Json(const HasFields auto& value) : Json(toJson(value)) {}
