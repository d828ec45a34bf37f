#include "practice/RoomMap.h"
#include "practice/Teams.h"
#include "practice/call.h"

namespace practice {
CALL(Alliance, getRoomAlliance, Player& me) { return me.the<RoomPurse>().alliances; }
CALL(Alliance, getTeamAlly, Player& me) { return me.the<Teams>().offers; }
}  // namespace practice
