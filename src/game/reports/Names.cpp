#include "Names.h"

#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/records/nobody.h"
#include "game/store/reports.h"
#include "game/store/words/names.h"

std::string Names::of(int64_t uid, const Screen& screen) {
    if (const auto* lord = the<Lords>().getRoleInfo(uid)) return lord->uname;
    const auto [name, isNew] = asked.try_emplace(uid);
    if (isNew)
        screen.ask({"Role@getRoleName", uid},
                   [this, uid](const Json& reply) { asked[uid] = from<RoomRole>(reply).uname; });
    return name->second;
}

std::string Names::attackerIn(const BattleReportRecord& battle, const Screen& screen) {
    return battle.auid == nobody ? garrisonName(battle.acid) : of(battle.auid, screen);
}

std::string Names::defenderIn(const BattleReportRecord& battle, const Screen& screen) {
    const auto& user = the<RoleState>();
    if (battle.duid == nobody || (user.inCampMode() && battle.dcamp == nobody)) return garrisonName(battle.dcid);
    if (!user.inCampMode()) return of(battle.duid, screen);
    const auto* camp = the<Lords>().Camps.find(battle.dcamp);
    return camp ? camp->uname : "";
}

std::string Names::opponentIn(const BattleReportRecord& battle, const Screen& screen) {
    return hasAttacked(battle) ? defenderIn(battle, screen) : attackerIn(battle, screen);
}
