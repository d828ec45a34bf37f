#include "values.h"

#include <cmath>
#include <cstdio>

#include "engine/fromChars.h"
#include "strings.h"

namespace {
// The whole of the text has to be the number.
template <class Number, class... How>
std::optional<double> whole(std::string_view text, How... how) {
    Number number{};
    const auto [end, wrong] = fromChars(text.data(), text.data() + text.size(), number, how...);
    if (wrong != std::errc() || end != text.data() + text.size() || !std::isfinite(double(number))) return {};
    return double(number);
}
}  // namespace

std::optional<double> numberOf(std::string_view text, int base) {
    text = trimmed(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    if (text.starts_with('-')) return {};
    const bool hexadecimal = base == 10 && (text.starts_with("0x") || text.starts_with("0X"));
    const auto number = hexadecimal  ? whole<uint64_t>(text.substr(2), 16)
                        : base == 10 ? whole<double>(text)
                                     : whole<int64_t>(text, base);
    return number && negative ? -*number : number;
}

double tonum(std::string_view text, int base) { return numberOf(text, base).value_or(0); }

double numberIn(const Json& value) {
    if (value.is_number()) return value.get<double>();
    return value.is_string() ? tonum(value.text()) : 0;
}

int64_t toint(double value) { return fit<int64_t>(std::floor(value + .5)); }

std::string textForm(double number) {
    char text[32];
    std::snprintf(text, sizeof text, "%.14g", number);
    return text;
}

std::string textForm(float number) {
    char text[64];
    const auto [end, wrong] = std::to_chars(text, text + sizeof text, number);
    return textForm(tonum({text, end}));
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
