#pragma once
#include <string_view>
#include <vector>

// Letters as readers count them: each with its accents or vowel marks, an emoji with what colours and joins it.
std::string_view takeLetter(std::string_view& text);
std::vector<std::string_view> lettersOf(std::string_view text);

char32_t codeOf(std::string_view letter);  // without its marks
