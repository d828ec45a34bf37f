#include "letters.h"

#include <algorithm>

#include "utf8.h"

namespace {
constexpr char32_t joiner = 0x200D;

bool isMark(char32_t code) {
    // Accents of Latin, Greek and Cyrillic, marks of Thai and kana, and characters that select a form or a colour.
    constexpr std::pair<char32_t, char32_t> marks[] = {
        {0x300, 0x36F},   {0x483, 0x489},   {0xE31, 0xE31},     {0xE33, 0xE3A},    {0xE47, 0xE4E},
        {0x1AB0, 0x1AFF}, {0x1DC0, 0x1DFF}, {joiner, joiner},   {0x20D0, 0x20FF},  {0x3099, 0x309A},
        {0xFE00, 0xFE0F}, {0xFE20, 0xFE2F}, {0x1F3FB, 0x1F3FF}, {0xE0020, 0xE01EF}};
    if (code < marks[0].first || (code >= 0x3100 && code < 0xFE00)) return false;  // a quick answer for most letters
    return std::ranges::any_of(marks, [&](const auto& range) { return code >= range.first && code <= range.second; });
}
}  // namespace

std::string_view takeLetter(std::string_view& text) {
    const auto from = text;
    bool joins = utf8::code(utf8::take(text)) == joiner;
    while (!text.empty()) {
        auto rest = text;
        const auto next = utf8::code(utf8::take(rest));
        if (!joins && !isMark(next)) break;
        joins = next == joiner;
        text = rest;
    }
    return from.substr(0, from.size() - text.size());
}

std::vector<std::string_view> lettersOf(std::string_view text) {
    std::vector<std::string_view> all;
    while (!text.empty()) all.push_back(takeLetter(text));
    return all;
}

char32_t codeOf(std::string_view letter) { return utf8::code(utf8::take(letter)); }
