#pragma once
#include <optional>
#include <string>

#include "characters.h"
#include "practice/Dice.h"
#include "practice/rules/chat.h"

namespace practice {
// What the lords say whom the server plays. Each hears it in his own language.
enum class Topic {
    idle,
    strong,  // {1}: his cities
    weak,
    lobby,
    country,

    newcomer,  // {1}: whom or what it is about
    conquered,
    lost,
    held,
    fallen,
    allied,

    robbed,  // {1}: a city, {2}: the player who has taken it from him
    homeless,
    repelled,  // {2} has held it against him
    grudge,    // {2} still has it
    trophy,    // it was {2}'s

    beaten,    // {1}: by whom; his last words
    resigned,  // the same when he gives up
    avenged,   // {1}: the player, {2}: who had it coming
    forsaken,  // {1}: the player who has broken their pact
    refused    // or would like a new one
};
std::string wordsOn(Topic topic, Dice& dice, const Said& before, std::optional<Character> speaker = {});

// What one of them says to a player who has said this.
std::string answerTo(const std::string& words, Dice& dice, const Said& before);
}  // namespace practice
