#include "Catalogue.h"

#include <regex>
#include <set>
#include <sstream>
#include <stdexcept>

#include "Job.h"

namespace {
// What stands between the quotation marks, with \n, \" and \\ read as what they mean.
std::string unquoted(std::string_view line) {
    const auto from = line.find('"'), to = line.rfind('"');
    if (from == to) throw std::runtime_error("no text in quotation marks");
    std::string text;
    for (size_t i = from + 1; i < to; ++i) {
        if (line[i] != '\\')
            text += line[i];
        else if (++i < to)
            text += line[i] == 'n' ? '\n' : line[i];
    }
    return text;
}
// The placeholders {1} and colour tags <1> of a text, which a translation has to keep: it may need one more often.
std::set<std::string> marksOf(const std::string& text) {
    static const std::regex mark("\\{\\d\\}|<\\d\\w?>");
    return {std::sregex_token_iterator(text.begin(), text.end(), mark), {}};
}

void add(Catalogue& to, const std::string& source, const std::string& translation) {
    if (!source.empty() && !translation.empty() && marksOf(source) != marksOf(translation))
        throw std::runtime_error("other marks than in " + source);
    if (!to.emplace(source, translation).second) throw std::runtime_error("a second translation of " + source);
}
}  // namespace

Catalogue readCatalogue(const std::filesystem::path& file) {
    Catalogue all;
    std::string source, translation, *current = nullptr;
    const auto finish = [&] {
        if (current == &translation) add(all, source, translation);
    };
    const auto begin = [&](std::string& part) {
        current = &part;
        part.clear();
    };
    std::istringstream lines(textOf(file));
    int number = 0;
    try {
        for (std::string line; std::getline(lines, line);) {
            ++number;
            if (line.empty() || line.front() == '#') continue;
            if (line.starts_with("msgid ")) {
                finish();
                begin(source);
            } else if (line.starts_with("msgstr ")) {
                begin(translation);
            } else if (line.front() != '"' || !current) {
                throw std::runtime_error("neither msgid nor msgstr");
            }
            *current += unquoted(line);
        }
        finish();
    } catch (const std::exception& error) {
        throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + error.what());
    }
    all.erase("");  // the catalogue's own header
    std::erase_if(all, [](const auto& entry) { return entry.second.empty(); });
    return all;
}
