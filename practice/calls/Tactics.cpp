#include "practice/call.h"

namespace practice {
CALL(Tactics, getTactics, Player&) { return {{"cd", 0}}; }  // one can be drawn
}  // namespace practice
