#include "game/activities/DlgWeekendTeam.h"
#include "game/connection/push.h"
#include "game/scene/SceneMain.h"

PUSH(WeekendGame, matchOver, const Json& assignment) { handlePush("Alliance@change", assignment); }

// Only a team that is on the screen follows the news; whoever opens it later asks for all of it.
template <class Data>
static void toTeam(void (DlgWeekendTeam::*take)(Data), const std::type_identity_t<Data>& data) {
    if (the<SceneMain>().findDialog<DlgWeekendTeam>()) (the<DlgWeekendTeam>().*take)(data);
}

PUSH(WeekendGame, matchStart, const WeekendQueue& queue) { toTeam(&DlgWeekendTeam::serverMatchStart, queue); }
PUSH(WeekendGame, invite, const WeekendMember& guest) { toTeam(&DlgWeekendTeam::serverInvite, guest); }
PUSH(WeekendGame, accept, const WeekendMember& member) { toTeam(&DlgWeekendTeam::serverAccept, member); }
PUSH(WeekendGame, refuse, int64_t uid) { toTeam(&DlgWeekendTeam::removeMember, uid); }
PUSH(WeekendGame, cancelInvite, int64_t uid) { toTeam(&DlgWeekendTeam::removeMember, uid); }
PUSH(WeekendGame, kick, int64_t uid) { toTeam(&DlgWeekendTeam::serverKick, uid); }
PUSH(WeekendGame, leave, int64_t uid) { toTeam(&DlgWeekendTeam::serverLeave, uid); }
PUSH(WeekendGame, dismiss, int64_t leader) { toTeam(&DlgWeekendTeam::serverDismiss, leader); }
PUSH(WeekendGame, apply, const WeekendInvitation& to) { toTeam(&DlgWeekendTeam::serverApply, to); }
PUSH(WeekendGame, cancelApply, int64_t leader) { toTeam(&DlgWeekendTeam::serverCancelApply, leader); }

PUSH(WeekendGame, matchCancel, const Json&) {
    if (the<SceneMain>().findDialog<DlgWeekendTeam>()) the<DlgWeekendTeam>().serverMatchCancel();
}
