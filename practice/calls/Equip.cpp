#include "practice/Army.h"
#include "practice/call.h"

namespace practice {
CALL(Equip, getMyEquips, Player& me) { return me.the<Army>().equips; }
}  // namespace practice
