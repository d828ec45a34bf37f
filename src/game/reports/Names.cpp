#include "Names.h"

#include "game/store/RoomState.h"
#include "game/store/names.h"
#include "game/store/records/nobody.h"
#include "game/store/reports.h"

std::string Names::of(int64_t uid, const Screen& screen, const Act& known) {
    if (const auto* lord = the<RoomState>().getRoleInfo(uid)) return lord->uname;
    if (const auto found = asked.find(uid); found != asked.end()) return found->second;
    screen.ask({"Role@getRoleName", uid}, [this, uid, known](const Json& reply) {
        asked[uid] = from<RoomRole>(reply).uname;
        known();
    });
    return "";
}

std::string Names::defenderIn(const BattleReportRecord& battle, const Screen& screen, const Act& known) {
    const auto& user = the<RoomState>();
    if (battle.duid == nobody || (user.inCampMode() && battle.dcamp == nobody)) return garrisonName(battle.dcid);
    if (!user.inCampMode()) return of(battle.duid, screen, known);
    const auto* camp = user.Camps.find(battle.dcamp);
    return camp ? camp->uname : "";
}

std::string Names::opponentIn(const BattleReportRecord& battle, const Screen& screen, const Act& known) {
    return hasAttacked(battle) ? defenderIn(battle, screen, known) : of(battle.auid, screen, known);
}
