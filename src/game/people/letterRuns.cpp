#include "letterRuns.h"

#include <algorithm>
#include <cctype>

#include "core/palette.h"
#include "core/records.h"

namespace {
// The next words in quotation marks; a \ takes the sign behind it as it is, but for \n.
std::optional<std::string> quoted(const std::string& text, size_t& at) {
    at = text.find('"', at);
    if (at == text.npos) return {};
    std::string words;
    for (++at; at < text.size() && text[at] != '"'; ++at)
        if (text[at] == '\\' && at + 1 < text.size())
            words += text[++at] == 'n' ? '\n' : text[at];
        else
            words += text[at];
    if (at == text.size()) return {};
    ++at;
    return words;
}

// Digits within a word, as in "c3b", are none.
std::vector<int> numbersIn(const std::string& text) {
    std::vector<int> found;
    const auto belongs = [](char c) { return std::isalnum(uint8_t(c)) != 0; };
    for (auto begin = std::ranges::find_if(text, belongs); begin != text.end();) {
        const auto end = std::find_if_not(begin, text.end(), belongs);
        const std::string word(begin, end);
        if (word.find_first_not_of("0123456789") == word.npos) found.push_back(from<int>(word));
        begin = std::find_if(end, text.end(), belongs);
    }
    return found;
}
}  // namespace

RteList letterRuns(const std::string& content) {
    constexpr float size = 24;
    RteList runs;
    for (size_t at = content.find("RTE"); at != content.npos;) {
        const auto words = quoted(content, at);
        if (!words) return {{content, size, palette("linen")}};
        const auto next = content.find("RTE", at);
        const auto look = numbersIn(content.substr(at, next - at));
        if (look.size() < 4) return {{content, size, palette("linen")}};
        const auto part = [&look](size_t i) { return uint8_t(std::clamp(look[i], 0, 255)); };
        runs.push_back({*words, float(std::clamp(look[0], 10, 60)), {part(1), part(2), part(3)}});
        at = next;
    }
    return runs.empty() ? RteList{{content, size, palette("linen")}} : runs;
}
