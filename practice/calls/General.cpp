#include "practice/Army.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/garrison.h"
#include "practice/tables.h"

namespace practice {
CALL(General, getMyGenerals, Player& me) { return me.the<Army>().generals; }
CALL(General, getUserGenerals, Player& me, int64_t uid) { return me.world.player(uid).the<Army>().generals; }
CALL(General, check, Player& me, int64_t uid) {
    armOnce(me.world.player(uid));
    return getUserGenerals(me, uid);
}

// 10001 stands for the soldiers' arms, which are the general's own.
CALL(General, allot, Player& me, int gid, int cid, int /*arms*/, int soldiers) {
    lead(me, gid, cid, soldiers);
    return {};
}

CALL(General, allotAll, Player& me, int cid, int /*arms*/, std::vector<int> gids) {
    if (!leadAll(me, cid, gids)) refuse("預備役不足");
    return {};
}

CALL(General, dismiss, Player& me, int gid) {
    sendHome(me, gid);
    return {};
}

CALL(General, autoDismiss, Player& me, int cid) {
    if (ownCity(me, cid).battleId) refuse("城池正在交戰");
    for (const auto* general : standingIn(me, cid))
        if (general->armynum) sendHome(me, general->gid);
    return {};
}

// Takes the generals' soldiers back into the reserve, in all cities without a battle.
CALL(General, dismissOnCity, Player& me) {
    for (const auto& [cid, city] : roomOf(me).the<RoomMap>().cities)
        if (garrisonOf(roomOf(me), cid, me.uid) && !city.battleId) autoDismiss(me, cid);
    return {};
}

CALL(General, exchangePos, Player& me, int dragged, int other) {
    auto& generals = me.the<Army>().generals;
    const auto *one = generals.find(dragged), *two = generals.find(other);
    if (!one || !two || one->cid != two->cid || one->teamid || two->teamid || !one->armynum || !two->armynum)
        refuse("請與已經配過兵的武將進行交換");
    auto first = *one, second = *two;
    std::swap(first.pos, second.pos);
    update(me, first);
    update(me, second);
    return {};
}

// Each gets the arms that suit him.
CALL(General, guideArmytype, Player& me) {
    for (auto& [gid, general] : me.the<Army>().generals)
        if (const auto* row = tables().cfg_general_armytype.find(gid)) general.armytype = row->guidetype;
    return {};
}
}  // namespace practice
