#pragma once
#include <string>

#include "practice/Dice.h"

namespace practice {
std::string randomName(Dice& dice);  // as the client proposes them

// The names of the lords and countries whom the server plays, as they are read in a player's language. Any other text
// stays as it is.
std::string readName(const std::string& name, const std::string& language);
void readNames(Json& told, const std::string& language);
}  // namespace practice
