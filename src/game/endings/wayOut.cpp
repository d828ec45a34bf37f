#include "wayOut.h"

#include "game/connection/GameSocket.h"
#include "game/scene/wishes.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/news.h"
#include "game/store/records/GameMode.h"

void quitRoom(const Screen& screen, const Json& call, Act next) {
    const auto letGo = [next](const Json&) { next(); };
    screen.claim(call, {.counted = letGo, .refused = [next] { ifOut(next); }});
}

void ifOut(Act next) {
    the<GameSocket>().send({"Role@getInfo"}, [next](const Json& role) {
        if (!from<RoleRecord>(role).rid) next();
    });
}

// Whatever may be wrong on the way, a login finds the place where the player belongs, or ends in the login view.
void goHome() {
    tell(StepDone{});
    tell(GoHome{});
}

void goOn(const Screen& screen) {
    if (the<RoleState>().uinfo.office >= offices::lobby) return goHome();
    tell(StepDone{});
    tell(EnterRoom{screen, GameMode::NORMAL, {"Room@select", 1}});
}

// If the server refuses, any answer to the next call lets the player out: while he has a match of his own, his record
// doesn't tell whether he is still watching.
void stopWatching(const Screen& screen) {
    const auto go = screen.whileShown([&screen](const Json&) { goOn(screen); });
    screen.claim({"Emperor@quitObserve"},
                 {.counted = go, .refused = [go] { the<GameSocket>().send({"Role@getInfo"}, go); }});
}
