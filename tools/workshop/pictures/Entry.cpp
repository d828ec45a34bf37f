#include "Entry.h"

#include <sstream>
#include <stdexcept>

#include "core/strings.h"
#include "core/values.h"
#include "tools/workshop/Job.h"
#include "tools/workshop/csv.h"

namespace fs = std::filesystem;

std::vector<std::string> wordsOf(const std::string& line) {
    std::vector<std::string> words;
    bool quoted = false, formula = false, within = false;
    for (const char letter : line) {
        const bool mark = letter == '"' && !formula;
        if (mark) quoted = !quoted;
        if (std::isspace(static_cast<unsigned char>(letter)) && !quoted && !formula) {
            within = false;
            continue;
        }
        if (!within) words.emplace_back();
        within = true;
        if (!mark) words.back() += letter;
        if (letter == '{' || letter == '}') formula = letter == '{';
    }
    if (quoted || formula) throw std::runtime_error("a quotation mark or brace isn't closed");
    return words;
}

namespace {
Entry entryOf(const std::string& line, const std::string& place) {
    const auto words = wordsOf(line);
    if (words.size() < 3) throw std::runtime_error("a picture needs a path, a template and a size");
    Entry entry;
    entry.place = place;
    entry.path = words[0];
    entry.look = words[1];
    entry.size = words[2];
    for (size_t i = 3; i < words.size() && words[i] != "#"; ++i) {
        const auto equals = words[i].find('=');
        const auto name = equals == std::string::npos ? "text" : words[i].substr(0, equals);
        const auto value = words[i].substr(equals + 1);
        if (name == "each")
            entry.family = value;
        else if (name == "only")
            entry.only = value;
        else if (name[0] == '_')
            entry.states.emplace_back(name, value);
        else if (!entry.values.emplace(name, value).second)
            throw std::runtime_error("a second " + name + ": " + value);
    }
    return entry;
}

std::vector<Values> familyOf(const std::string& family, const fs::path& tables) {
    if (family.empty()) return {{}};
    std::vector<Values> members;
    if (const auto dots = family.find(".."); dots != std::string::npos) {
        const int last = int(tonum(family.substr(dots + 2)));
        for (int n = int(tonum(family.substr(0, dots))); n <= last; ++n) members.push_back({{"n", std::to_string(n)}});
        if (members.empty()) throw std::runtime_error("no numbers from " + family);
        return members;
    }
    if (!contains(family, ",")) return readCsv(tables / (family + ".csv"));
    for (const auto& word : split(family, ",")) members.push_back({{"n", word}});
    return members;
}
}  // namespace

std::vector<Entry> readEntries(const fs::path& folder) {
    std::vector<Entry> entries;
    for (const auto& file : fs::directory_iterator(folder)) {
        if (file.path().extension() != ".txt") continue;
        std::istringstream lines(textOf(file));
        int number = 0;
        for (std::string line; std::getline(lines, line);) {
            const auto place = file.path().string() + ":" + std::to_string(++number);
            if (line.empty() || line[0] == '#') continue;
            try {
                entries.push_back(entryOf(line, place));
            } catch (const std::exception& error) {
                throw std::runtime_error(place + ": " + error.what());
            }
        }
    }
    return entries;
}

std::vector<Values> membersOf(const Entry& entry, const fs::path& tables) {
    auto members = familyOf(entry.family, tables);
    if (!entry.only.empty())
        std::erase_if(members, [&](const Values& member) {
            const auto has = filled(entry.only, member);
            return has.empty() || has == "0";
        });
    return members;
}
