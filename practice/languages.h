#pragma once
#include <optional>
#include <string>

namespace practice {
class Player;

std::string languageOf(Player& player);  // "ja_jp"

// What the server says itself, as the catalogues of the game have it; the source if they don't.
std::string translated(const std::string& source, const std::string& language);

// The same for the words of a player, in whichever of the languages. There is no dictionary here for anything else.
struct Translation {
    std::string translate, source;  // the words, and the language that they were in
};
std::optional<Translation> lookUp(const std::string& words, const std::string& language);
}  // namespace practice
