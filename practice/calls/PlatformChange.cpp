#include "practice/call.h"

namespace practice {
CALL(PlatformChange, getPlatformChange, Player&, std::string /*platform*/) { return 0; }  // nobody has to move
}  // namespace practice
