#pragma once
#include <string>
#include <vector>

#include "characters.h"
#include "practice/Dice.h"
#include "practice/rules/chat.h"

namespace practice {
// What rivals speak of. Their lines are in `cfg_rival_line`, by these names.
enum class Topic {
    idle,
    strong,  // {1}: his cities
    weak,
    lobby,
    country,

    newcomer,  // {1}: the lord or the city, down to `fallen`
    conquered,
    lost,
    held,
    fallen,

    // The topics from here on concern a player, and are never dropped.
    allied,  // {1}: the player

    coming,     // {1}: a city, {2}: the player whom he attacks there
    challenge,  // {1}: the player; the two are the strongest

    robbed,  // {1}: a city, {2}: the player who has taken it from him
    homeless,
    repelled,  // {2} has held it against him
    grudge,    // {2} still has it
    trophy,    // it was {2}'s

    beaten,    // last words; {1}: the victor
    resigned,  // last words after a surrender
    avenged,   // {1}: the player, {2}: the lord whom he has punished
    forsaken,  // {1}: the player who has broken their pact
    refused,   // {1}: the same player asks for a new one

    greeting,  // to a friend
    praise,

    toPact,  // answers
    toFight,
    toGreeting,
    toThanks,
    toQuestion,
    toAnything
};
std::string wordsOn(Topic topic, Dice& dice, const Said& before);
// In a match nothing is said twice: empty if he has no more to say about it.
std::string newWordsOn(Topic topic, Character speaker, Dice& dice, const std::vector<std::string>& before);

// A rival's answer to what a player has said.
std::string answerTo(const std::string& words, Dice& dice, const Said& before);
}  // namespace practice
