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

// Builds a value directly from what the library parses, without the library's own values in between.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    Json whole;
    std::string complaint;

    bool null() override { return put(nullptr); }
    bool boolean(bool yes) override { return put(yes); }
    bool number_integer(int64_t number) override { return put(number); }
    bool number_unsigned(uint64_t number) override {
        return number > INT64_MAX ? put(double(number)) : put(int64_t(number));
    }
    bool number_float(double number, const std::string&) override { return put(number); }
    bool string(std::string& text) override { return put(std::move(text)); }
    bool binary(nlohmann::json::binary_t&) override { return false; }

    bool start_array(size_t) override { return begin(Json::array()); }
    bool start_object(size_t) override { return begin(Json::object()); }
    bool key(std::string& next) override {
        name = std::move(next);
        return true;
    }
    bool end_array() override { return end(); }
    bool end_object() override { return end(); }

    bool parse_error(size_t, const std::string&, const nlohmann::json::exception& error) override {
        complaint = error.what();
        return false;
    }

private:
    Json& place() {
        if (open.empty()) return whole;
        return open.back()->is_array() ? open.back()->push_back(nullptr) : (*open.back())[name];
    }
    bool put(Json value) {
        place() = std::move(value);
        return true;
    }
    bool begin(Json items) {
        open.push_back(&(place() = std::move(items)));
        if (open.size() > deepest) complaint = "nested too deep";
        return complaint.empty();
    }
    bool end() {
        open.pop_back();
        return true;
    }

    std::vector<Json*> open;  // the lists and records around what comes next
    std::string name;         // of the next field
};

Builder readText(std::string_view text) {
    Builder builder;
    if (!nlohmann::json::sax_parse(text, &builder) && builder.complaint.empty()) builder.complaint = "broken";
    return builder;
}

// Repairs a name that was cut within a character, or between the two escapes of one, so that the rest can be read.
std::string withWholeCharacters(std::string_view text) {
    using nlohmann::json;
    auto whole = json::parse(json(text).dump(-1, ' ', false, json::error_handler_t::replace)).get<std::string>();
    const auto isHalf = [&](size_t at, std::string_view kinds) {
        return whole.compare(at, 2, "\\u") == 0 && at + 6 <= whole.size() && (whole[at + 2] | 32) == 'd' &&
               kinds.find(char(whole[at + 3] | 32)) != kinds.npos;
    };
    for (size_t at = 0; (at = whole.find('\\', at)) != whole.npos; at += 2)
        if (isHalf(at, "89ab") && isHalf(at + 6, "cdef"))
            at += 10;
        else if (isHalf(at, "89abcdef"))
            whole.replace(at + 2, 4, "fffd");
    return whole;
}

void writeText(const std::string& text, std::string& out) {
    const auto plain = [](char c) { return c >= ' ' && c < 127 && c != '"' && c != '\\'; };
    if (std::ranges::all_of(text, plain))
        out.append(1, '"').append(text).append(1, '"');
    else
        out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void write(const Json& json, std::string& out) {
    const auto list = [&out](char first, char last, const auto& items, auto writeItem) {
        out += first;
        for (const auto& item : items) {
            if (&item != &*items.begin()) out += ',';
            writeItem(item);
        }
        out += last;
    };
    if (json.is_array())
        list('[', ']', json, [&](const Json& item) { write(item, out); });
    else if (json.is_object())
        list('{', '}', json.items(), [&](const auto& field) {
            writeText(field.first, out);
            out += ':';
            write(field.second, out);
        });
    else if (json.is_string())
        writeText(json.text(), out);
    else if (json.is_boolean())
        out += json.get<bool>() ? "true" : "false";
    else if (json.is_number_integer())
        out += std::to_string(json.get<int64_t>());
    else
        out += json.is_number() ? nlohmann::json(json.get<double>()).dump() : "null";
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

Json Json::parse(std::string_view text) {
    auto read = readText(text);
    if (!read.complaint.empty()) throw std::runtime_error(read.complaint);
    return std::move(read.whole);
}

Json parseJson(std::string_view text) {
    auto read = readText(text);
    if (!read.complaint.empty()) read = readText(withWholeCharacters(text));
    return read.complaint.empty() ? std::move(read.whole) : Json::Discarded();
}

std::string Json::dump() const {
    std::string text;
    write(*this, text);
    return text;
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
