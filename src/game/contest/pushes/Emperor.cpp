#include "game/connection/push.h"
#include "game/contest/MyContest.h"

// Each push is about one hero; an open hall asks for all of them.
PUSH(Emperor, enlist, const Json&) { tell(HallsChanged{}); }
PUSH(Emperor, cancel, const Json&) { tell(HallsChanged{}); }
PUSH(Emperor, employ, const Json&) { tell(HallsChanged{}); }
PUSH(Emperor, fire, const Json&) { tell(HallsChanged{}); }
