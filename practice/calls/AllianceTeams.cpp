#include "practice/Teams.h"
#include "practice/call.h"
#include "practice/rules/companions.h"

namespace practice {
CALL(Alliance, getTeamAlly, Player& me) { return me.the<Teams>().offers; }

CALL(Alliance, applyTeamAlly, Player& me, int64_t uid) { return offerRoom(me, me.world.player(uid)); }

CALL(Alliance, cancelTeamAlly, Player& me, int64_t id) {
    endOffer(me, id);
    return {};
}

CALL(Alliance, rejectTeamAlly, Player& me, int64_t id) {
    endOffer(me, id);
    return {};
}

CALL(Alliance, acceptTeamAlly, Player& me, int64_t id) {
    beginTogether(me, id);
    return {};
}
}  // namespace practice
