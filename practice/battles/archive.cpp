#include "archive.h"

#include <algorithm>

#include "practice/Room.h"

namespace practice {
void record(Room& room, const BattleReportRecord& report, const Json& log) {
    constexpr size_t mostReports = 200, mostLogs = 100;
    auto& [reports, logs] = room.the<Reports>();
    reports.push_back(report);
    if (reports.size() > mostReports) reports.erase(reports.begin());
    if (room.listeners().empty()) return;  // nobody is there to ask for the log
    logs[report.id] = log.dump();
    if (logs.size() > mostLogs) logs.erase(logs.begin());
}

void redate(Room& room, const BattleReportRecord& report, int64_t startTs) {
    auto& [reports, logs] = room.the<Reports>();
    *std::ranges::find(reports, report.id, &BattleReportRecord::id) = report;
    const auto kept = logs.find(report.id);
    if (kept == logs.end()) return;
    auto log = parseJson(kept->second);
    log["startTime"] = startTs;
    kept->second = log.dump();
}
}  // namespace practice
