#include "roomLog.h"

#include <map>

#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/battles.h"
#include "game/store/records/marches.h"
#include "roomLines.h"

namespace {
using Line = std::optional<SystemChatLine>;

Line join(const Json& event, int64_t) {
    const auto name = from<RoomRole>(event.value("role", Json())).uname;
    return name.empty() ? Line() : roomLines::lordJoined(name);
}

Line battleStart(const Json& event, int64_t) { return roomLines::battleStarted(from<BattleReportRecord>(event).dcid); }

Line battleEnd(const Json& event, int64_t) {
    return roomLines::battleEnded(from<BattleReportRecord>(event), the<RoleState>().hasCamps());
}

// Against whom it marches: in Luoyang a lord, in the other camp modes a camp.
bool isAmongFriends(const MarchRecord& march, const RoomRole& lord) {
    const auto& user = the<RoleState>();
    return user.hasCamps() && !user.isLYC() ? lord.camp == march.taruid : march.uid == march.taruid;
}

Line expedition(const Json& event, int64_t ts) {
    const auto march = from<MarchRecord>(event);
    const auto* lord = the<Lords>().rolesInfo.find(march.uid);
    if (!lord || march.totalNum || isAmongFriends(march, *lord)) return {};
    return roomLines::armyApproaches(march, ts);
}

Line delTeam(const Json& event, int64_t) { return roomLines::armyReturned(from<MarchRecord>(event)); }

Line gameOver(const Json& event, int64_t) {
    const auto& user = the<RoleState>();
    const bool weekend = user.isWEmperor();
    const auto who = from<RoomRole>(event.value(weekend ? "camp" : "role", Json()));
    const auto room = from<RoomRecord>(event.value("room", Json()));
    const GameOver end{.who = who, .room = room, .whiteFlag = toint(event.value("flag", Json())) != 0};
    if (weekend && who.camp && who.rank != 1 && !who.atker) return roomLines::campSurrendered(who.camp);
    return weekend || user.isEmperor() || user.in_watch ? roomLines::campRanked(end) : roomLines::lordEnded(end);
}

const std::map<std::string, Line (*)(const Json& event, int64_t ts)> tellers = {
    {"Map@newRole", join},          {"Map@battleStart", battleStart}, {"Map@battleEnd", battleEnd},
    {"Map@expedition", expedition}, {"Map@delTeam", delTeam},         {"Map@gameOver", gameOver}};
}  // namespace

Line getSystemRoomMsginfo(const RoomEvent& event) {
    const auto teller = tellers.find(event.direct);
    const auto record = parseJson(event.msg);
    if (teller == tellers.end() || !record.is_object()) return {};
    auto line = teller->second(record, event.ts);
    if (line) line->ts = event.ts;
    return line;
}
