#pragma once
#include <string_view>
#include <vector>

namespace utf8 {

// Bytes of the character that starts with this one, by that byte alone.
constexpr size_t length(unsigned char first) {
    return first < 192 ? 1 : first < 224 ? 2 : first < 240 ? 3 : first < 248 ? 4 : first < 252 ? 5 : 6;
}

// Takes the first character off the text; one cut off at the end is given as it is.
constexpr std::string_view take(std::string_view& text) {
    const auto character = text.substr(0, length(text.front()));
    text.remove_prefix(character.size());
    return character;
}

constexpr char32_t code(std::string_view character) {
    constexpr unsigned char marks[] = {0, 0, 192, 224, 240, 248, 252};
    char32_t code =
        static_cast<unsigned char>(character.front()) - (character.size() < 7 ? marks[character.size()] : 0);
    for (const unsigned char next : character.substr(1)) code = code * 64 + (next - 128);
    return code;
}

inline std::vector<std::string_view> characters(std::string_view text) {
    std::vector<std::string_view> all;
    while (!text.empty()) all.push_back(take(text));
    return all;
}

}  // namespace utf8
