#include "wayOut.h"

#include "game/connection/GameSocket.h"
#include "game/entry/ViewLoadData.h"
#include "game/platform/LoginInfo.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

void quitRoom(const Screen& screen, const Json& call, Act next) {
    const auto letGo = [next](const Json&) { next(); };
    screen.claim(call, letGo, {}, [next] { ifOut(next); });
}

void ifOut(Act next) {
    the<GameSocket>().send({"Role@getInfo"}, [next](const Json& role) {
        if (!from<RoleRecord>(role).rid) next();
    });
}

// Whatever may be wrong on the way, a login finds the place where the player belongs, or ends in the login view.
void goHome() {
    tell(StepDone{});
    the<SceneMain>().showView<ViewLoadData>(the<LoginInfo>());
}

void goOn() {
    constexpr int lobbyOffice = 3;
    if (the<UserData>().uinfo.office >= lobbyOffice) return goHome();
    tell(StepDone{});
    the<SceneMain>().showView<ViewLoadData>(NewRoom{GameMode::NORMAL, {"Room@select", 1}});
}

void lookOn(int64_t rid) {
    const auto watch = [rid] {
        auto& user = the<UserData>();
        user.uinfo.mode = GameMode::CONTINE;
        user.watchRid = rid;
        user.in_watch = true;
    };
    the<SceneMain>().showView<ViewLoadData>(NewRoom{GameMode::EMPEROR, {"Emperor@observe"}, watch});
}
