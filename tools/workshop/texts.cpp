#include <opencc/opencc.h>
#include <iostream>
#include <map>
#include <set>

#include <nlohmann/json.hpp>

#include "Catalogue.h"
#include "Texts.h"
#include "engine/utf8.h"
#include "sections.h"
#include "sources.h"

namespace {
std::map<std::string, Catalogue> catalogues;
std::map<std::string, std::set<std::string>> untranslated;  // by language
std::set<std::string> asked;                                // by layouts and pictures, and then by all others

Letters printed() {
    Letters all;
    for (char32_t letter = ' '; letter < 0x100; ++letter) all.insert(letter);
    return all;
}
Letters letters = printed();

std::string replaced(std::string text, std::string_view from, std::string_view to) {
    for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) text.replace(at, from.size(), to);
    return text;
}

std::string simplified(std::string text) {
    static const auto converter = opencc_open("tw2sp.json");
    // Corrects the converter: characters that it doesn't know, tents that it takes for accounts, and words that it
    // takes for those of software. The first entry that fits counts, so a longer one stands before its part.
    constexpr std::pair<const char*, const char*> exceptions[] = {
        {"妳", "你"},         {"牠", "它"},     {"姊", "姐"},         {"瞇", "眯"},       {"搧", "扇"},
        {"疋", "匹"},         {"軍帳", "军帐"}, {"帳下", "帐下"},     {"帳", "账"},       {"進階", "进阶"},
        {"開啟", "开启"},     {"模擬", "模拟"}, {"城內建", "城内建"}, {"介面", "界面"},   {"變數", "变数"},
        {"資料庫", "数据库"}, {"資料", "资料"}, {"複製", "复制"},     {"預設", "默认"},   {"建立國", "建立国"},
        {"姪", "侄"},         {"儲值", "充值"}, {"首儲", "首充"},     {"累儲", "累充"},   {"西元", "公元"},
        {"啟動", "激活"},     {"逾時", "超时"}, {"推播", "推送"},     {"自訂", "自定义"}, {"「", "“"},
        {"」", "”"},
    };
    for (const auto& [from, to] : exceptions) text = replaced(text, from, to);
    const std::unique_ptr<char, void (*)(char*)> converted(opencc_convert_utf8(converter, text.data(), text.size()),
                                                           opencc_convert_utf8_free);
    return replaced(converted.get(), "擡", "抬");
}

bool isWide(std::string_view text) { return !text.empty() && (text.front() & 0x80); }

// In Chinese, punctuation marks are as wide as the characters. Three dots and marks within numbers stay narrow.
std::string withWideMarks(const std::string& text) {
    static const std::map<char, const char*> wide = {{',', "，"}, {'.', "。"}, {'!', "！"}, {'?', "？"}};
    if (!isChinese(text)) return text;
    std::string made;
    for (size_t i = 0; i < text.size(); ++i) {
        const auto mark = wide.find(text[i]);
        const auto before = std::string_view(text).substr(i ? i - 1 : 0, i > 0),
                   after = std::string_view(text).substr(i + 1);
        const bool closesTag = before == ">" || before == "}";
        const bool parts = isWide(before) || (closesTag && (isWide(after) || after.empty()));
        if (mark == wide.end() || !parts || after.starts_with('.')) {
            made += text[i];
            continue;
        }
        made += mark->second;
        i += after.starts_with(' ');  // there is room enough
    }
    return made;
}

std::string withBreaks(const std::string& text) { return replaced(text, "\\n", "\n"); }
std::string withoutBreaks(const std::string& text) { return replaced(text, "\n", "\\n"); }

std::string quoted(const std::string& text) {
    return '"' + withoutBreaks(replaced(replaced(text, "\\", "\\\\"), "\"", "\\\"")) + '"';
}

// The client looks texts up with their line breaks written as \n, and breaks them there itself.
Job table(const std::string& language, const std::set<std::string>& sources) {
    nlohmann::json texts(nlohmann::json::value_t::object);
    for (const auto& [source, translation] : catalogues.at(language))
        texts[withoutBreaks(source)] = withoutBreaks(translation);
    for (const auto& source : sources)
        if (const auto translation = translate(language, withBreaks(source)); translation != source)
            texts[withoutBreaks(source)] = withoutBreaks(translation);
    const auto content = texts.dump(0);
    return {"res/lang/" + language + ".json", content, [content](const auto& to) { write(to, content); }};
}
}  // namespace

// A language has one catalogue, and may have a folder of more: one for each subject.
void readCatalogues(const std::filesystem::path& assets) {
    for (const auto& language : languages) {
        auto& all = catalogues[language] = readCatalogue(assets / "texts" / (language + ".po"));
        const auto more = assets / "texts" / language;
        if (!std::filesystem::exists(more)) continue;
        for (const auto& file : std::filesystem::directory_iterator(more))
            for (const auto& [source, translation] : readCatalogue(file.path()))
                if (!all.emplace(source, translation).second)
                    throw std::runtime_error(file.path().string() + ": a second translation of " + source);
    }
}

static std::string translated(const std::string& language, const std::string& source) {
    const auto& catalogue = catalogues.at(language);
    if (const auto found = catalogue.find(source); found != catalogue.end()) return found->second;
    if (language == "zh_tw") return withWideMarks(source);
    if (language == "zh_cn") return simplified(withWideMarks(source));
    if (language != languages[0] && isChinese(source)) untranslated[language].insert(source);
    return source;
}

std::string translate(const std::string& language, const std::string& source) {
    asked.insert(source);
    auto text = translated(language, source);
    for (std::string_view rest = text; !rest.empty();) letters.insert(utf8::code(utf8::take(rest)));
    return text;
}

const Letters& lettersSoFar() { return letters; }

void listUntranslated(std::ostream& to) {
    for (const auto& [language, sources] : untranslated) {
        to << "# " << language << "\n\n";
        for (const auto& source : sources) to << "msgid " << quoted(source) << "\nmsgstr \"\"\n\n";
    }
}

std::set<std::string> idleTranslations(const std::filesystem::path& assets) {
    auto said = asked;
    for (const auto* folder : {"../src", "../practice"})
        for (const auto& text : textsOfCode(assets / folder)) said.insert(withBreaks(text));
    std::string sources;  // signs that stand in all languages, words for names, answers
    for (const auto* folder : {"../src", "tables"})
        eachFile(assets / folder, {".h", ".cpp", ".csv"}, [&](const auto& file) { sources += textOf(file); });
    const auto refusals =
        readCatalogue(assets / "texts/ja_jp/refusals.po");  // a server knows more than the practice one
    std::set<std::string> idle;
    for (const auto& [language, catalogue] : catalogues)
        for (const auto& [source, translation] : catalogue)
            if (!said.contains(withBreaks(source)) && !refusals.contains(source) &&
                sources.find(source) == sources.npos)
                idle.insert(source);
    return idle;
}

// The last section: by now layouts and pictures have asked for their captions.
Jobs texts(const std::filesystem::path& assets) {
    auto sources = textsOfCode(assets / "../src");
    sources.merge(textsOfTables(assets / "tables"));
    for (const auto& [language, catalogue] : catalogues)  // what a server says is found nowhere else
        for (const auto& [source, translation] : catalogue) sources.insert(source);
    Jobs jobs;
    for (const auto& language : languages) jobs.push_back(table(language, sources));
    for (const auto& [language, missing] : untranslated)
        std::cerr << language << ": " << missing.size() << " texts lack a translation\n";
    return jobs;
}
