#include "game/connection/push.h"

PUSH(WeekendGame, matchOver, const Json& assignment) { handlePush("Alliance@change", assignment); }

// A team only hears of itself while its dialog is open, which asks for all of it when it opens.
static const PushHandler elsewhere({"WeekendGame@matchStart", "WeekendGame@invite", "WeekendGame@apply",
                                    "WeekendGame@accept", "WeekendGame@refuse", "WeekendGame@cancelInvite",
                                    "WeekendGame@cancelApply", "WeekendGame@kick", "WeekendGame@dismiss",
                                    "WeekendGame@leave", "WeekendGame@matchCancel"});
