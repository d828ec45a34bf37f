#include "practice/call.h"

namespace practice {
CALL(Outward, getOutward, Player&) { return Json::array(); }
}  // namespace practice
