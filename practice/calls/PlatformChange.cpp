#include "practice/call.h"
#include "practice/tables.h"

namespace practice {
// 1: a move to another client is offered, 2: it is required, 0: nobody has to move.
CALL(PlatformChange, getPlatformChange, Player&, std::string platform) {
    for (const auto& [state, change] : tables().cfg_platform_change)
        if (std::ranges::find(change.former, platform) != change.former.end()) return state;
    return 0;
}
}  // namespace practice
