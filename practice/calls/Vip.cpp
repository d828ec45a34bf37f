#include "practice/Belongings.h"
#include "practice/call.h"

namespace practice {
CALL(Vip, getVipInfo, Player& me) { return me.the<Belongings>().cards; }
}  // namespace practice
