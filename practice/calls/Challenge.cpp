#include "practice/call.h"

namespace practice {
CALL(Challenge, getChallengelog, Player&) { return Json::array(); }
}  // namespace practice
