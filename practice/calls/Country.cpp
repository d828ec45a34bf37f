#include "practice/call.h"

namespace practice {
CALL(Country, getMyCountry, Player&) { return {}; }  // none
}  // namespace practice
