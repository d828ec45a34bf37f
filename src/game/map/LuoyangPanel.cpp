#include "LuoyangPanel.h"

#include "game/scene/Screen.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/records/luoyang.h"

void LuoyangPanel::create() {
    const auto& user = the<RoleState>();
    const bool fought = user.isLYC();
    column.ui["node_luoyang"].setVisible(fought);
    if (!fought) return;

    constexpr Color camps[] = {{0, 230, 255}, {255, 82, 72}};
    const bool first = user.uinfo.camp == 1;
    column.ui.label("lb_mKill_0").setTextColor(camps[first ? 0 : 1]);
    column.ui.label("lb_tKill_0").setTextColor(camps[first ? 1 : 0]);
    column.hear([this](const LuoyangGuard& guard) { drawGuard(guard); });
    column.hear([this](const CampKills& kills) { drawKills(kills); });
    column.ask({"WGLuoyang@getLuoyangTroops"}, [this](const Json& guard) { drawGuard(from<LuoyangGuard>(guard)); });
    column.ask({"WGLuoyang@getHurt"}, [this](const Json& kills) { drawKills({from<std::vector<CampKill>>(kills)}); });
}

void LuoyangPanel::drawGuard(const LuoyangGuard& guard) const {
    const auto soldiers = guard.soldiers(), strongest = int64_t(the<RoomState>().roomInfo.hp);
    column.ui.label("lb_lbr").setText(std::to_string(soldiers) + (strongest ? "/" + std::to_string(strongest) : ""));
    column.ui.bar("lbr_luoyang").setPercent(strongest > 0 ? float(soldiers) * 100 / float(strongest) : 0);
}

void LuoyangPanel::drawKills(const CampKills& kills) const {
    int64_t mine = 0, theirs = 0;
    for (const auto& [camp, hurt] : kills.camps) (the<RoleState>().isSelfCamp(camp) ? mine : theirs) = hurt;
    column.ui.label("lb_mKill").setText(std::to_string(mine));
    column.ui.label("lb_tKill").setText(std::to_string(theirs));
}
