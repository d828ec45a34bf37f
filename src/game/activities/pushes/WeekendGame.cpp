#include "core/text.h"
#include "game/activities/WeekendRoster.h"
#include "game/connection/push.h"
#include "game/store/RoleState.h"

static WeekendRoster& team() {
    the<WeekendRoster>().latest.came();
    return the<WeekendRoster>();
}

PUSH(WeekendGame, matchOver, const Json& assignment) { handlePush("Alliance@change", assignment); }
PUSH(WeekendGame, matchStart, const WeekendQueue& started) { team().match(started); }
PUSH(WeekendGame, matchCancel, const Json&) { team().gather(); }

PUSH(WeekendGame, invite, const WeekendMember& guest) { team().add(guest, true); }
PUSH(WeekendGame, accept, const WeekendMember& member) { team().add(member, false); }
PUSH(WeekendGame, refuse, int64_t uid) { team().remove(uid); }
PUSH(WeekendGame, cancelInvite, int64_t uid) { team().remove(uid); }

static void part(int64_t uid, const std::string& words) {
    auto& others = team();
    the<RoleState>().isSelf(uid) ? void(tell(TeamLeft{words})) : others.remove(uid);
}
PUSH(WeekendGame, kick, int64_t uid) { part(uid, TEXT("您被您的隊長踢出週末活動隊列")); }
PUSH(WeekendGame, leave, int64_t uid) { part(uid, TEXT("離開週末活動隊列成功")); }
PUSH(WeekendGame, dismiss, int64_t leader) {
    if (leader == team().queue.uid) tell(TeamLeft{TEXT("您的週末活動隊列解散成功")});
}

PUSH(WeekendGame, apply, const WeekendInvitation& invitation) { team().addInvitation(invitation); }
PUSH(WeekendGame, cancelApply, int64_t leader) { team().removeInvitation(leader); }
