#include "sources.h"

#include <regex>
#include <sstream>

#include "Job.h"
#include "csv.h"
#include "engine/utf8.h"

namespace fs = std::filesystem;

namespace {
// Takes a string literal off the front of the code, which begins with its quotation mark.
std::string takeLiteral(std::string_view& code) {
    std::string text;
    size_t i = 1;
    for (; i < code.size() && code[i] != '"'; ++i) {
        if (code[i] != '\\')
            text += code[i];
        else
            text += code[++i] == 'n' ? '\n' : code[i];
    }
    code.remove_prefix(std::min(i + 1, code.size()));
    return text;
}

void skipPast(std::string_view& code, std::string_view end) {
    const auto at = code.find(end);
    code.remove_prefix(at == code.npos ? code.size() : at + end.size());
}

void skipBlanks(std::string_view& code) {
    code.remove_prefix(std::min(code.find_first_not_of(" \t\r\n"), code.size()));
}

// Literals that follow each other are one text.
std::set<std::string> literalsOf(std::string_view code) {
    std::set<std::string> texts;
    while (!code.empty()) {
        if (code.starts_with("//")) {
            skipPast(code, "\n");
        } else if (code.starts_with("/*")) {
            skipPast(code, "*/");
        } else if (code.starts_with("'\"'")) {
            code.remove_prefix(3);
        } else if (code.front() != '"') {
            code.remove_prefix(1);
        } else {
            std::string text;
            for (; code.starts_with('"'); skipBlanks(code)) text += takeLiteral(code);
            texts.insert(text);
        }
    }
    return texts;
}

// The columns that a table's own description calls texts: "# miaoshu  text  description".
std::set<std::string> textColumns(const std::string& table) {
    static const std::regex column("# *(\\w+) +text .*");
    std::set<std::string> names;
    std::istringstream lines(table);
    std::smatch found;
    for (std::string line; std::getline(lines, line) && line.starts_with('#');)
        if (std::regex_match(line, found, column)) names.insert(found[1]);
    return names;
}
}  // namespace

void eachFile(const fs::path& folder, const std::set<std::string>& kinds,
              const std::function<void(const fs::path&)>& use) {
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (kinds.contains(entry.path().extension().string())) use(entry.path());
}

bool isChinese(std::string_view text) {
    while (!text.empty())
        if (const auto code = utf8::code(utf8::take(text)); code >= 0x3400 && code < 0xA000) return true;
    return false;
}

std::set<std::string> textsOfCode(const fs::path& folder) {
    std::set<std::string> texts;
    eachFile(folder, {".h", ".cpp"}, [&](const fs::path& file) { texts.merge(literalsOf(textOf(file))); });
    std::erase_if(texts, [](const auto& text) { return !isChinese(text); });
    return texts;
}

void checkFilesOfCode(const fs::path& folder, const std::set<std::string>& made) {
    static const std::regex picture("(resources|sheet|other)/.+\\.(png|jpg)"), layout("\\w+\\.csb");
    eachFile(folder, {".h", ".cpp"}, [&](const fs::path& file) {
        for (const auto& name : literalsOf(textOf(file)))
            if ((std::regex_match(name, picture) && !made.contains("res/" + name)) ||
                (std::regex_match(name, layout) && !made.contains("res/resources/layout/" + name)))
                throw std::runtime_error(file.string() + ": nothing makes " + name);
    });
}

std::set<std::string> textsOfTables(const fs::path& folder) {
    std::set<std::string> texts;
    eachFile(folder, {".csv"}, [&](const fs::path& file) {
        const auto columns = textColumns(textOf(file));
        if (columns.empty()) return;
        for (const auto& row : readCsv(file))
            for (const auto& column : columns)
                if (const auto& text = row.at(column); isChinese(text)) texts.insert(text);
    });
    return texts;
}
