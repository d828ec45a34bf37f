#include "practice/call.h"

namespace practice {
CALL(Charge, getChargeAward, Player&) { return {}; }          // there is no offer
CALL(Charge, getNotCount, Player&) { return Json::array(); }  // no payments through other channels
}  // namespace practice
