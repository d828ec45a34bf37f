#include "practice/call.h"

namespace practice {
CALL(Victorybox, getVictorybox, Player&) { return {Json::array(), Json::array()}; }  // in slots, and without one
}  // namespace practice
