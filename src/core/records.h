#pragma once
#include <charconv>
#include <cstdint>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

#include <nlohmann/json.hpp>

using Json = nlohmann::json;

// A record lists its fields once; reading, merging and writing follow from the list:
//     struct MarchRecord {
//         int64_t id = 0;
//         int tarcid = 0;  // the city it marches to
//         RECORD(id, tarcid)
//     };
#define RECORD(...)                                        \
    static constexpr const char* fieldList = #__VA_ARGS__; \
    auto fields() { return std::tie(__VA_ARGS__); }        \
    auto fields() const { return std::tie(__VA_ARGS__); }

template <class Record>
const std::vector<std::string>& fieldNames() {
    static const auto names = [] {
        std::vector<std::string> all(1);
        for (const char* c = Record::fieldList; *c; ++c)
            if (*c == ',')
                all.emplace_back();
            else if (*c != ' ')
                all.back() += *c;
        return all;
    }();
    return names;
}

// The server sends some numbers as text; a value of another kind leaves the field as it is.
template <class Field>
void read(const Json& value, Field& field) {
    if constexpr (std::is_same_v<Field, bool>) {
        field = value.is_string() ? value != "" && value != "0" : value.is_boolean() ? value.get<bool>() : value != 0;
    } else if constexpr (std::is_arithmetic_v<Field>) {
        if (value.is_number() || value.is_boolean())
            field = value.get<Field>();
        else if (value.is_string()) {
            const auto& text = value.get_ref<const std::string&>();
            Field number{};
            if (std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc()) field = number;
        }
    } else if constexpr (std::is_same_v<Field, std::string>) {
        if (value.is_string())
            field = value.get<std::string>();
        else if (value.is_number())
            field = value.dump();
    } else {
        field = value.get<Field>();
    }
}

// Copies the fields that `from` has, and leaves the others as they are.
template <class Record>
void merge(Record& record, const Json& from) {
    auto name = fieldNames<Record>().begin();
    auto one = [&](auto& field) {
        if (auto found = from.find(*name++); found != from.end() && !found->is_null()) read(*found, field);
    };
    std::apply([&](auto&... field) { (one(field), ...); }, record.fields());
}

template <class Record>
Json toJson(const Record& record) {
    Json json;
    auto name = fieldNames<Record>().begin();
    std::apply([&](const auto&... field) { ((json[*name++] = field), ...); }, record.fields());
    return json;
}
