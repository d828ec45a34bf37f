#include "practice/call.h"

namespace practice {
CALL(AreaAct, getAreaActUserPush, Player&) { return Json::array(); }
}  // namespace practice
