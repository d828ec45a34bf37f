#include "practice/Weeks.h"
#include "practice/call.h"
#include "practice/rules/chat.h"

namespace practice {
// The player's report of the last week; an empty one if he didn't play.
CALL(WeekBattle, getWeekBattle, Player& me) {
    const auto last = weekOf(me.world.now()) - week;
    const auto& reports = me.the<Weeks>().reports;
    const auto found = reports.find(last);
    return found == reports.end() ? WeekReportRecord{.week = last, .uid = me.uid} : found->second;
}

CALL(WeekBattle, getWeekBattleLog, Player& me, int64_t begin, int64_t uid) {
    const auto& reports = me.world.player(uid).the<Weeks>().reports;
    const auto found = reports.find(begin);
    if (found == reports.end()) refuse("戰報已過期");
    return found->second;
}

CALL(WeekBattle, shareWeekBattle, Player& me, int toWorld, int toCountry, std::vector<int64_t> friends, int type,
     int64_t begin, int64_t server) {
    share(me, {.log = begin, .type = type, .sid = int(server)}, {toWorld != 0, toCountry != 0, friends});
    return {};
}
}  // namespace practice
