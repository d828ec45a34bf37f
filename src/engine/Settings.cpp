#include "Settings.h"

#include <charconv>
#include <map>
#include <optional>

#include <nlohmann/json.hpp>

#include "Files.h"

namespace {
using Values = std::map<std::string, std::string>;
std::optional<Values> values;

std::string path() { return Files::writable() + "settings.json"; }

Values load() {
    const auto json = nlohmann::json::parse(Files::read(path()).value_or(""), nullptr, false);
    Values read;
    if (json.is_object())
        for (const auto& [key, value] : json.items())
            if (value.is_string()) read[key] = value;
    return read;
}

Values& all() {
    if (!values) values = load();
    return *values;
}
}  // namespace

std::string Settings::text(const std::string& key) {
    const auto found = all().find(key);
    return found == all().end() ? "" : found->second;
}

int Settings::number(const std::string& key) {
    const auto value = text(key);
    int number = 0;
    std::from_chars(value.data(), value.data() + value.size(), number);
    return number;
}

void Settings::set(const std::string& key, const std::string& value) {
    auto& known = all()[key];
    if (known == value && !value.empty()) return;
    known = value;
    Files::write(path(), nlohmann::json(all()).dump(1));
}

void Settings::reload() { values.reset(); }
