#include "practice/call.h"

namespace practice {
CALL(Mail, receive, Player&) { return Json::array(); }
}  // namespace practice
