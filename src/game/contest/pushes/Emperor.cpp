#include "game/connection/push.h"
#include "game/contest/MyContest.h"

// They tell of one hero each; whoever looks at the halls asks for all.
PUSH(Emperor, enlist, const Json&) { tell(HallsChanged{}); }
PUSH(Emperor, cancel, const Json&) { tell(HallsChanged{}); }
PUSH(Emperor, employ, const Json&) { tell(HallsChanged{}); }
PUSH(Emperor, fire, const Json&) { tell(HallsChanged{}); }
