#include "reports.h"

#include <algorithm>

#include "RoleState.h"

namespace {
// Each member of a camp has read it or not, by his place: "1,0,0".
size_t placeInMarks() { return 2 * size_t(std::max(the<RoleState>().EmperorInfo.position, 1) - 1); }
}  // namespace

bool hasAttacked(const BattleReportRecord& battle) {
    const auto& user = the<RoleState>();
    return user.inCampMode() ? user.isSelfCamp(battle.acamp) : battle.auid == user.uinfo.uid;
}

bool isMine(const BattleReportRecord& battle) {
    const auto& user = the<RoleState>();
    return hasAttacked(battle) || (user.inCampMode() ? user.isSelfCamp(battle.dcamp) : battle.duid == user.uinfo.uid);
}

bool hasWon(const BattleReportRecord& battle) {
    const auto& user = the<RoleState>();
    return isMine(battle) && (user.inCampMode() ? user.isSelfCamp(battle.winner) : battle.winner == user.uinfo.uid);
}

bool isRead(const BattleReportRecord& battle) {
    if (!the<RoleState>().inCampMode()) return (hasAttacked(battle) ? battle.aread : battle.dread) > 0;
    const auto& marks = hasAttacked(battle) ? battle.atkread : battle.defread;
    return placeInMarks() < marks.size() && marks[placeInMarks()] != '0';
}

void markRead(BattleReportRecord& battle) {
    if (!the<RoleState>().inCampMode()) {
        (hasAttacked(battle) ? battle.aread : battle.dread) = 1;
        return;
    }
    auto& marks = hasAttacked(battle) ? battle.atkread : battle.defread;
    while (marks.size() <= placeInMarks()) marks += marks.empty() ? "0" : ",0";  // nobody needs to have marked it yet
    marks[placeInMarks()] = '1';
}

std::vector<BattleReportRecord> latestOf(const Json& battles) {
    auto latest = from<std::vector<BattleReportRecord>>(battles);
    std::erase_if(latest, [](const auto& battle) { return !isMine(battle); });
    if (latest.size() > mostReports) latest.resize(mostReports);
    return latest;
}
