#pragma once
#include "practice/Dice.h"

namespace practice {
std::string randomName(Dice& dice);  // as the client proposes them
}
