#include "text.h"

#include <boost/algorithm/string/replace.hpp>

#include "Config.h"
#include "engine/Files.h"
#include "engine/Text.h"
#include "fillRuns.h"
#include "palette.h"
#include "particles.h"

template Lang& the();

namespace {
// A "<" before anything but a digit belongs to the text.
size_t findTag(const std::string& text, size_t from) {
    for (auto tag = text.find('<', from);; tag = text.find('<', tag + 1))
        if (tag == text.npos || (text[tag + 1] >= '0' && text[tag + 1] <= '9')) return tag;
}

std::string languageOf(const std::string& code) {
    if (contains(code, "ja")) return "ja_jp";
    if (code == "zh_cn" || code == "zh-hans-cn") return "zh_cn";
    return contains(code, "ko") ? "ko_kr" : "zh_tw";
}
}  // namespace

std::string Lang::find(const std::string& source) const {
    auto text = source;
    boost::replace_all(text, "\n", "\\n");
    if (const auto translated = texts.find(text); translated != texts.end()) text = translated->second;
    boost::replace_all(text, "\\n", "\n");
    return text;
}

void Lang::load(const std::string& language) {
    const auto file = parseJson(Files::read("lang/" + language + ".json").value_or(""));
    texts.clear();
    if (!file.is_object()) return;
    for (const auto& [source, translated] : file.items()) texts[source] = translated.text();
}

void setLang(const std::string& code) {
    auto& config = the<Config>();
    config.LANGUAGE = languageOf(code);
    the<Lang>().load(config.LANGUAGE);
    const auto folder = "res/" + config.LANGUAGE + "/res/";
    Files::searchFirst(Files::shipped() + folder);
    Files::searchFirst(config.DOWNLOAD_PATH + folder);
    Text::closeFonts();  // each language has title fonts of its own
}

// Doesn't fill gaps in the values: a player may be called "{2}".
std::string fill(std::string text, const std::vector<std::string>& values) {
    for (size_t at = 0; (at = text.find('{', at)) != text.npos;) {
        const bool isGap = at + 2 < text.size() && text[at + 2] == '}';
        const size_t number = isGap ? size_t(text[at + 1] - '0') : 0;
        const bool isKnown = number >= 1 && number <= values.size();
        if (isKnown) text.replace(at, 3, values[number - 1]);
        at += isKnown ? values[number - 1].size() : 1;
    }
    return chooseParticles(std::move(text));
}

RteList TEXT_RTE(const std::string& tagged, const TagColorList& colors, float size,
                 const std::vector<std::string>& names) {
    constexpr size_t most = 9;
    RteList runs;
    for (auto tag = findTag(tagged, 0); tag != tagged.npos && runs.size() < most;) {
        const auto following = findTag(tagged, tag + 1), close = tagged.find('>', tag);
        const bool open = close >= following;  // read as if it closed after its digit
        const auto from = open ? tag + 2 : close + 1;
        const auto next = runs.size() + 1 == most ? tagged.npos : following;
        const auto digit = size_t(tagged[tag + 1] - '0');
        const Color color = digit >= 1 && digit <= colors.size() ? colors[digit - 1] : palette("gold");
        runs.push_back(
            {tagged.substr(from, next == tagged.npos ? next : next - from), size, color, !open && close > tag + 2});
        tag = next;
    }
    if (!names.empty()) fillRuns(runs, names);
    return runs;
}
