#include "csv.h"

#include <algorithm>
#include <stdexcept>

#include "Job.h"

namespace {
// Takes one line's values off the front of the text.
std::vector<std::string> nextValues(std::string_view& text) {
    std::vector<std::string> values(1);
    bool quoted = false;
    while (!text.empty()) {
        const char letter = text.front();
        text.remove_prefix(1);
        if (letter == '"' && quoted && text.starts_with('"')) {
            values.back() += letter;
            text.remove_prefix(1);
        } else if (letter == '"') {
            quoted = !quoted;
        } else if (quoted) {
            values.back() += letter;
        } else if (letter == ',') {
            values.emplace_back();
        } else if (letter == '\n') {
            break;
        } else if (letter != '\r') {
            values.back() += letter;
        }
    }
    return values;
}
}  // namespace

std::vector<CsvRow> readCsv(const std::filesystem::path& file) {
    const auto content = textOf(file);
    std::string_view text = content;
    std::vector<std::string> columns;
    std::vector<CsvRow> rows;
    while (!text.empty()) {
        if (text.starts_with('#')) {
            text.remove_prefix(std::min(text.find('\n'), text.size() - 1) + 1);
            continue;
        }
        const auto* begin = text.data();
        const auto values = nextValues(text);
        if (values == std::vector<std::string>{""}) continue;
        if (columns.empty()) {
            columns = values;
            continue;
        }
        if (values.size() != columns.size())
            throw std::runtime_error(file.string() + ":" + std::to_string(1 + std::count(content.data(), begin, '\n')) +
                                     ": " + std::to_string(values.size()) + " values for " +
                                     std::to_string(columns.size()) + " columns");
        auto& row = rows.emplace_back();
        for (size_t i = 0; i < columns.size(); ++i) row[columns[i]] = values[i];
    }
    return rows;
}
