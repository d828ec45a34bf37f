#include "archive.h"

#include "practice/Room.h"

namespace practice {
void record(Room& room, const BattleReportRecord& report, const Json& log) {
    constexpr size_t mostReports = 200, mostLogs = 100;
    auto& [reports, logs] = room.the<Reports>();
    reports.push_back(report);
    if (reports.size() > mostReports) reports.erase(reports.begin());
    if (room.listeners().empty()) return;  // nobody could ask for the log
    logs[report.id] = log.dump();
    if (logs.size() > mostLogs) logs.erase(logs.begin());
}
}  // namespace practice
