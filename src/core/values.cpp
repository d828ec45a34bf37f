#include "values.h"

#include <charconv>
#include <cmath>
#include <cstdio>

template class nlohmann::basic_json<>;

namespace {
std::string_view trimmed(std::string_view text) {
    constexpr auto blanks = " \t\r\n\f\v";
    const auto from = text.find_first_not_of(blanks);
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(blanks) - from + 1);
}

// The whole of the text has to be the number.
template <class Number, class... How>
double whole(std::string_view text, How... how) {
    Number number{};
    const auto [end, wrong] = std::from_chars(text.data(), text.data() + text.size(), number, how...);
    return wrong == std::errc() && end == text.data() + text.size() ? double(number) : 0;
}
}  // namespace

double tonum(std::string_view text, int base) {
    text = trimmed(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    if (text.starts_with('-') || text.starts_with('i') || text.starts_with('n')) return 0;
    double number = 0;
    if (base != 10)
        number = whole<int64_t>(text, base);
    else if (text.starts_with("0x") || text.starts_with("0X"))
        number = whole<int64_t>(text.substr(2), 16);
    else
        number = whole<double>(text);
    return negative ? -number : number;
}

double numberIn(const Json& value) {
    if (value.is_number()) return value.get<double>();
    return value.is_string() ? tonum(value.get_ref<const std::string&>()) : 0;
}

int64_t toint(double value) { return int64_t(std::floor(value + .5)); }

std::string textForm(double number) {
    char text[32];
    std::snprintf(text, sizeof text, "%.14g", number);
    return text;
}

std::string textForm(const Json& value) {
    if (value.is_string()) return value;
    if (value.is_number_integer()) return value.dump();
    if (value.is_number()) return textForm(value.get<double>());
    return value.is_null() ? "nil" : value.dump();
}

bool isNull(const Json& value) {
    if (value.is_null() || value == "") return true;
    return !value.is_structured() && textForm(value) == "0";
}
