#include "game/store/formulas/weekendShop.h"
#include "game/store/records/lords.h"
#include "practice/call.h"
#include "practice/rules/activities.h"
#include "practice/rules/weekend.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
WeekendTeam& ownTeam(Player& leader) {
    auto* team = teamOf(leader);
    if (!team) refuse("請先建立隊伍");
    if (team->queue.uid != leader.uid) refuse("只有隊長可以這樣做");
    return *team;
}
}  // namespace

static const Counts itsTimes(ActivityId::weekend,
                             [](Player& me, Activity& own, bool /*newDay*/) { own.info = weekendAt(me.world.now()); });

EACH_SECOND(WeekendGame, matches) {
    endLastWeekend(world);
    findMatch(world);
}

// ---- The team

CALL(WeekendGame, getMyQueue, Player& me) {
    const auto info = infoFor(me);
    if (info.queue.uid) return info;
    return info.apply.empty() ? Json() : Json{{"apply", info.apply}};
}

CALL(WeekendGame, create, Player& me) {
    if (me.role().rid) refuse("您正在征戰中");
    if (const auto* team = teamOf(me)) return team->queue;
    activityOf(me, ActivityId::weekend);
    return foundTeam(me).queue;
}

CALL(WeekendGame, invite, Player& me, int64_t uid) {
    invite(ownTeam(me), me.world.player(uid));
    return {};
}

CALL(WeekendGame, cancel, Player& me, int64_t uid) {
    uninvite(ownTeam(me), me.world.player(uid));
    return {};
}

CALL(WeekendGame, kick, Player& me, int64_t uid) {
    kick(ownTeam(me), me.world.player(uid));
    return {};
}

CALL(WeekendGame, accept, Player& me, int64_t leader) {
    if (me.role().rid) refuse("您正在征戰中");
    join(teamLedBy(me.world, leader), me);
    return infoFor(me);
}

CALL(WeekendGame, refuse, Player& me, int64_t leader) {
    turnDown(teamLedBy(me.world, leader), me);
    return {};
}

CALL(WeekendGame, leave, Player& me) {
    leaveTeam(me);
    return {};
}

CALL(WeekendGame, matchStart, Player& me) {
    auto& team = ownTeam(me);
    if (me.role().rid) refuse("您正在征戰中");
    if (!weekendRuns(me.world.now())) refuse("活動尚未開始");
    if (team.queue.state == WeekendQueue::forming) seekMatch(team, me.world);
    return {};
}

CALL(WeekendGame, matchCancel, Player& me) {
    auto& team = ownTeam(me);
    if (team.queue.state != WeekendQueue::forming) stopSeeking(team, me.world);
    return {};
}

// ---- Its points

CALL(WeekendGame, getScore, Player& me) { return scoreOf(me); }

CALL(WeekendGame, exchangeScore, Player& me, int id, int times) {
    const auto* good = tables().cfg_weekend_shop.find(id);
    if (!good || times < 1) refuse("目前無法這麼做");
    auto& purse = scoreOf(me);
    if (good->limit && times > leftOf(purse, *good)) refuse("兌換次數不足");
    if (times > purse.score / good->cost) refuse("積分不足");
    purse.score -= int64_t(times) * good->cost;
    if (auto* taken = takenOf(purse, *good)) *taken += times;
    grant(me, {{good->itemId, times * good->amount}});
    return {};
}
}  // namespace practice
