#pragma once
#include <concepts>
#include <optional>
#include <string>
#include <string_view>

#include "Json.h"

// The server, the tables and text fields give numbers as numbers or as text; anything else counts as 0.
double tonum(std::string_view text, int base = 10);
std::optional<double> numberOf(std::string_view text, int base = 10);  // none if it isn't one as a whole
double numberIn(const Json& value);
double tonum(const std::same_as<Json> auto& value) { return numberIn(value); }
int64_t toint(double value);  // to the nearest whole number, halves upward
inline int64_t toint(const Json& value) { return toint(tonum(value)); }

// How a value reads in a text: whole numbers without a point, others with at most 14 digits.
std::string textForm(double number);
std::string textForm(float number);  // .1f as 0.1
std::string textForm(const Json& value);
inline std::string textForm(const std::string& text) { return text; }
inline std::string textForm(const char* text) { return text; }
inline std::string textForm(std::integral auto number) { return std::to_string(number); }
inline std::string textForm(bool yes) { return yes ? "true" : "false"; }

// Nothing, the empty text, or 0 in whatever form.
bool isNull(const Json& value);
