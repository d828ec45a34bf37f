#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/sieges.h"

namespace practice {
namespace {
bool fought(Player& me, int64_t uid, int64_t camp) {
    return hasCamps(roomOf(me).the<RoomMap>().mode) ? camp == me.role().camp : uid == me.uid;
}

// A mark for each member of the camp: "1,0,0".
void mark(std::string& marks, int position) {
    if (marks.empty()) marks = "0,0,0";
    if (position > 0) marks.at(size_t(position - 1) * 2) = '1';
}
}  // namespace

CALL(Battle, getMyBattles, Player& me) {
    constexpr size_t most = 50;
    const auto& reports = roomOf(me).the<Reports>().reports;
    std::vector<BattleReportRecord> mine;
    for (auto report = reports.rbegin(); report != reports.rend() && mine.size() < most; ++report)
        if (fought(me, report->auid, report->acamp) || fought(me, report->duid, report->dcamp)) mine.push_back(*report);
    return mine;
}

CALL(Battle, readBattle, Player& me, std::vector<int64_t> ids) {
    const int position = roomOf(me).the<RoomMap>().roles.find(me.uid)->position;
    for (auto& report : roomOf(me).the<Reports>().reports) {
        if (std::ranges::find(ids, report.id) == ids.end()) continue;
        if (fought(me, report.auid, report.acamp)) {
            report.aread = 1;
            mark(report.atkread, position);
        } else {
            report.dread = 1;
            mark(report.defread, position);
        }
    }
    return {};
}

CALL(Battle, readBattleLog, Player& me, int /*kind*/, int64_t id, int /*sid*/) {
    const auto& logs = roomOf(me).the<Reports>().logs;
    const auto log = logs.find(id);
    if (log == logs.end()) refuse("戰報已過期");
    return log->second;
}

// The advisor's book lifts a novice who has won to the office where the lobby opens.
CALL(Battle, noviceWin, Player& me) {
    constexpr int office = 3;
    me.role().office = std::max(me.role().office, office);
    return {};
}
}  // namespace practice
