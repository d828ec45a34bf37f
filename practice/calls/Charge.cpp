#include "practice/call.h"

namespace practice {
CALL(Charge, getChargeAward, Player&) { return {}; }  // there is no offer
}  // namespace practice
