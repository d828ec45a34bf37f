#include "Json.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <ostream>
#include <stdexcept>

namespace {
constexpr int deepest = 100;  // messages have some ten lists and records in one another

[[noreturn]] void fail(const Json& json, const std::string& wanted) {
    throw std::runtime_error(json.dump().substr(0, 200) + " isn't " + wanted);
}

bool isField(const Json& item) { return item.is_array() && item.size() == 2 && item[0].is_string(); }

Json fromLibrary(nlohmann::json json) {
    switch (json.type()) {
        case nlohmann::json::value_t::boolean:
            return json.get<bool>();
        case nlohmann::json::value_t::number_integer:
            return json.get<int64_t>();
        case nlohmann::json::value_t::number_unsigned:
            return json.get<uint64_t>() > INT64_MAX ? Json(json.get<double>()) : Json(json.get<int64_t>());
        case nlohmann::json::value_t::number_float:
            return json.get<double>();
        case nlohmann::json::value_t::string:
            return std::move(json.get_ref<std::string&>());
        case nlohmann::json::value_t::array: {
            Json::List items;
            items.reserve(json.size());
            for (auto& item : json) items.push_back(fromLibrary(std::move(item)));
            return items;
        }
        case nlohmann::json::value_t::object: {
            Json::Fields fields;
            for (auto& [name, field] : json.get_ref<nlohmann::json::object_t&>())
                fields.emplace_hint(fields.end(), name, fromLibrary(std::move(field)));
            return fields;
        }
        case nlohmann::json::value_t::discarded:
            return Json::Discarded();
        default:
            return {};
    }
}

nlohmann::json toLibrary(const Json& json) {
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_number_integer()) return json.get<int64_t>();
    if (json.is_number()) return json.get<double>();
    if (json.is_string()) return json.text();
    if (json.is_array()) {
        nlohmann::json::array_t items;
        items.reserve(json.size());
        for (const auto& item : json) items.push_back(toLibrary(item));
        return items;
    }
    if (json.is_object()) {
        nlohmann::json::object_t fields;
        for (const auto& [name, field] : json.items()) fields.emplace_hint(fields.end(), name, toLibrary(field));
        return fields;
    }
    return {};
}
}  // namespace

Json::Json(std::nullptr_t) {}
Json::Json(const Json& other) = default;
Json::Json(Json&& other) noexcept = default;
Json& Json::operator=(const Json& other) = default;
Json& Json::operator=(Json&& other) noexcept = default;
Json::~Json() = default;

Json::Json(Discarded none) : held(none) {}
Json::Json(bool yes) : held(yes) {}
Json::Json(int64_t number) : held(number) {}
Json::Json(double number) : held(number) {}
Json::Json(const char* text) : held(std::string(text)) {}
Json::Json(std::string text) : held(std::move(text)) {}
Json::Json(std::string_view text) : held(std::string(text)) {}
Json::Json(List items) : held(std::move(items)) {}
Json::Json(Fields fields) : held(std::move(fields)) {}

Json::Json(std::initializer_list<Json> items) {
    if (!std::all_of(items.begin(), items.end(), isField)) {
        held = List(items);
        return;
    }
    Fields fields;
    for (const auto& field : items) fields.emplace(field[0].text(), field[1]);
    held = std::move(fields);
}

// ---- Text

Json Json::parse(std::string_view text) { return fromLibrary(nlohmann::json::parse(text)); }

Json parseJson(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size() && depth <= deepest; ++i) {
        const char c = text[i];
        if (c == '"')
            quoted = !quoted;
        else if (quoted)
            i += c == '\\';
        else if (c == '[' || c == '{')
            ++depth;
        else if (c == ']' || c == '}')
            --depth;
    }
    if (depth > deepest) return Json::Discarded();
    return fromLibrary(nlohmann::json::parse(text, nullptr, false));
}

std::string Json::dump() const {
    return toLibrary(*this).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

std::ostream& operator<<(std::ostream& out, const Json& json) { return out << json.dump(); }

// ---- Single values

const std::string& Json::text() const {
    if (const auto* text = std::get_if<std::string>(&held)) return *text;
    fail(*this, "a text");
}

bool Json::yes() const {
    if (const auto* yes = std::get_if<bool>(&held)) return *yes;
    fail(*this, "a yes or no");
}

int64_t Json::whole() const {
    if (const auto* number = std::get_if<int64_t>(&held)) return *number;
    return fit<int64_t>(real());
}

double Json::real() const {
    if (const auto* number = std::get_if<double>(&held)) return *number;
    if (const auto* number = std::get_if<int64_t>(&held)) return double(*number);
    if (const auto* yes = std::get_if<bool>(&held)) return *yes;
    fail(*this, "a number");
}

bool operator==(const Json& one, const Json& other) {
    if (one.is_number() && other.is_number() && one.held.index() != other.held.index())
        return one.real() == other.real();
    return one.held == other.held;
}

bool operator<(const Json& one, const Json& other) {
    if (one.is_number() && other.is_number() && one.held.index() != other.held.index())
        return one.real() < other.real();
    return one.held < other.held;
}

// ---- Lists and fields

size_t Json::size() const {
    if (const auto* items = std::get_if<List>(&held)) return items->size();
    if (const auto* fields = std::get_if<Fields>(&held)) return fields->size();
    return !is_null();
}

Json::Items Json::begin() {
    if (auto* items = std::get_if<List>(&held)) return Items(items->data());
    if (auto* fields = std::get_if<Fields>(&held)) return Items(fields->begin());
    return Items(this);
}

Json::Items Json::end() {
    if (auto* items = std::get_if<List>(&held)) return Items(items->data() + items->size());
    if (auto* fields = std::get_if<Fields>(&held)) return Items(fields->end());
    return Items(this + !is_null());
}

Json::ConstItems Json::begin() const {
    if (const auto* items = std::get_if<List>(&held)) return ConstItems(items->data());
    if (const auto* fields = std::get_if<Fields>(&held)) return ConstItems(fields->begin());
    return ConstItems(this);
}

Json::ConstItems Json::end() const {
    if (const auto* items = std::get_if<List>(&held)) return ConstItems(items->data() + items->size());
    if (const auto* fields = std::get_if<Fields>(&held)) return ConstItems(fields->end());
    return ConstItems(this + !is_null());
}

const Json& Json::at(size_t index) const {
    if (index >= size() || !is_structured()) fail(*this, "a list with " + std::to_string(index + 1) + " items");
    if (const auto* items = std::get_if<List>(&held)) return (*items)[index];
    return std::next(items().begin(), long(index))->second;
}

Json& Json::at(size_t index) { return const_cast<Json&>(std::as_const(*this).at(index)); }

Json& Json::push_back(Json item) {
    if (is_null()) held = List();
    auto* items = std::get_if<List>(&held);
    if (!items) fail(*this, "a list");
    return items->emplace_back(std::move(item));
}

Json& Json::operator[](const std::string& name) { return items()[name]; }

const Json& Json::at(std::string_view name) const {
    const auto found = items().find(name);
    if (found == items().end()) fail(*this, "a record with " + std::string(name));
    return found->second;
}

const Json* Json::find(std::string_view name) const {
    const auto* fields = std::get_if<Fields>(&held);
    if (!fields) return nullptr;
    const auto found = fields->find(name);
    return found == fields->end() ? nullptr : &found->second;
}

Json Json::value(std::string_view name, Json otherwise) const {
    const auto found = items().find(name);
    return found == items().end() ? otherwise : found->second;
}

// An empty list may stand for no fields.
const Json::Fields& Json::items() const {
    static const Fields none;
    if (const auto* fields = std::get_if<Fields>(&held)) return *fields;
    if (empty()) return none;
    fail(*this, "a record");
}

Json::Fields& Json::items() {
    if (empty()) held = Fields();
    return const_cast<Fields&>(std::as_const(*this).items());
}
