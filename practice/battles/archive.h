#pragma once
#include <map>

#include "game/store/records/battles.h"

namespace practice {
class Room;

// The battles of a room, the newest last. The logs are gone with the server, and the oldest make room for new ones.
struct Reports {
    std::vector<BattleReportRecord> reports;
    std::map<int64_t, std::string> logs;
    RECORD(reports)
};

// When it begins: it can be watched at once, and read about when it is over.
void record(Room& room, const BattleReportRecord& report, const Json& log);
void redate(Room& room, const BattleReportRecord& report, int64_t startTs);  // of one that begins earlier
}  // namespace practice
