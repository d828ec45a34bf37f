#include "languages.h"

#include <boost/algorithm/string/replace.hpp>
#include <filesystem>
#include <map>

#include "Choices.h"
#include "Player.h"
#include "engine/Files.h"

namespace practice {
namespace {
constexpr std::pair<const char*, const char*> languages[] = {
    {"zh_tw", "繁體中文"}, {"zh_cn", "简体中文"}, {"ja_jp", "日本語"}, {"ko_kr", "한국어"}};

std::string withBreaks(const std::string& text) { return boost::replace_all_copy(text, "\\n", "\n"); }

// The translations by their Traditional Chinese source; that language itself has none.
const std::map<std::string, std::string>& catalogue(const std::string& language) {
    static std::map<std::string, std::map<std::string, std::string>> all;
    const auto [found, isNew] = all.try_emplace(language);
    if (isNew) {
        const auto file = std::filesystem::absolute(Files::shipped() + "res/lang/" + language + ".json").string();
        const auto texts = from<std::map<std::string, std::string>>(parseJson(Files::read(file).value_or("")));
        for (const auto& [source, text] : texts) found->second.emplace(withBreaks(source), withBreaks(text));
    }
    return found->second;
}
}  // namespace

std::string languageOf(Player& player) { return player.the<Choices>().language; }

std::string translated(const std::string& source, const std::string& language) {
    const auto& texts = catalogue(language);
    const auto found = texts.find(source);
    return found == texts.end() ? source : found->second;
}

std::optional<Translation> lookUp(const std::string& words, const std::string& language) {
    for (const auto& [code, name] : languages)
        for (const auto& [source, text] : catalogue(code))
            if (text == words) return Translation{translated(source, language), name};
    if (const auto& japanese = catalogue("ja_jp"); japanese.contains(words))
        return Translation{translated(words, language), languages[0].second};
    return {};
}
}  // namespace practice
