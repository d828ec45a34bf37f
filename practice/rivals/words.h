#pragma once
#include <string>

#include "practice/Dice.h"
#include "practice/rules/chat.h"

namespace practice {
// What the lords say whom the server plays. Each hears it in his own language.
enum class Topic { idle, strong, weak, lobby, newcomer, conquered, lost, held, fallen, allied, country };
std::string wordsOn(Topic topic, Dice& dice, const Said& before);  // what hasn't been said there, or not for long

// What one of them says to a player who has said this.
std::string answerTo(const std::string& words, Dice& dice);
}  // namespace practice
