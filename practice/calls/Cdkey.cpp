#include "practice/call.h"

namespace practice {
CALL(Cdkey, checkCdkeyOpen, Player&, int /*resources*/) { return 1; }
}  // namespace practice
