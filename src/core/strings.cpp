#include "strings.h"

#include <algorithm>
#include <utility>

#include "engine/utf8.h"
#include "values.h"

namespace {
constexpr std::pair<char32_t, char32_t> emojiRanges[] = {
    {0x2000, 0x200F}, {0x2028, 0x202F}, {0x203C, 0x203C}, {0x2049, 0x2049}, {0x205F, 0x205F},       {0x2065, 0x206F},
    {0x2100, 0x214F}, {0x2300, 0x23FF}, {0x2600, 0x27BF}, {0x2900, 0x297F}, {0x2B00, 0x2BFF},       {0x303D, 0x303D},
    {0x3200, 0x32FF}, {0xD800, 0xDFFF}, {0xE000, 0xF8FF}, {0xFE00, 0xFE0F}, {0x10000, ~char32_t(0)}};

bool isEmoji(std::string_view character) {
    if (character.size() < 3) return false;
    const auto code = utf8::code(character);
    return std::any_of(std::begin(emojiRanges), std::end(emojiRanges),
                       [code](const auto& range) { return code >= range.first && code <= range.second; });
}
}  // namespace

std::string_view trimmed(std::string_view text) {
    constexpr auto blanks = " \t\r\n\f\v";
    const auto from = text.find_first_not_of(blanks);
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(blanks) - from + 1);
}

std::vector<std::string> split(std::string_view text, std::string_view delimiter) {
    std::vector<std::string> pieces;
    if (delimiter.empty()) return pieces;
    for (size_t from = 0;;) {
        const auto end = text.find(delimiter, from);
        pieces.emplace_back(text.substr(from, end - from));
        if (end == text.npos) return pieces;
        from = end + delimiter.size();
    }
}

std::vector<double> splitToInt(std::string_view text, char delimiter) {
    std::vector<double> numbers;
    if (text.empty()) return numbers;
    for (const auto& piece : split(text, {&delimiter, 1}))
        if (const auto number = numberOf(piece)) numbers.push_back(*number);
    return numbers;
}

int utf8len(std::string_view text) { return int(utf8::characters(text).size()); }

std::string utf8sub(std::string_view text, int begin, int finish) {
    std::string part;
    for (int at = 1; at <= finish && !text.empty(); ++at) {
        const auto character = utf8::take(text);
        if (at >= begin) part += character;
    }
    return part;
}

std::string formatN(std::string_view text) {
    std::string lines;
    for (bool inTag = false; !text.empty();) {
        const auto character = utf8::take(text);
        lines += character;
        if (character == "<")
            inTag = true;
        else if (character == ">")
            inTag = false;
        else if (!text.empty() && !(inTag && character >= "1" && character <= "9"))
            lines += '\n';
    }
    return lines;
}

std::vector<int> utfEmoji(std::string_view text) {
    std::vector<int> positions;
    for (int at = 1; !text.empty(); ++at)
        if (isEmoji(utf8::take(text))) positions.push_back(at);
    return positions;
}

bool cantSetName(std::string_view name) {
    while (!name.empty())
        if (const auto character = utf8::take(name); isEmoji(character) && character != "★" && character != "☆")
            return true;
    return false;
}

bool contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }
