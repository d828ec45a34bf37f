#include "practice/Army.h"
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
CALL(General, getMyGenerals, Player& me) { return me.the<Army>().generals; }
CALL(General, getUserGenerals, Player& me, int64_t uid) { return me.world.player(uid).the<Army>().generals; }
CALL(General, getAllQueue, Player& me) { return me.the<Army>().queues; }

CALL(General, getRecruit, Player& me) {
    constexpr int64_t everyDay = 86'400;
    return {{"freeTime", me.role().createTs + everyDay}};
}

CALL(General, getResetSoul, Player&) { return {{"free", 0}, {"resetNum", 0}}; }
}  // namespace practice
