#include "practice/World.h"
#include "practice/call.h"

namespace practice {
CALL(EquipShop, getMyEquipShop, Player& me) {
    constexpr int64_t restock = 4 * 3600;
    return {{"cd", (me.world.now() / restock + 1) * restock}};
}
}  // namespace practice
