#include "enterRoom.h"

#include "ViewLoadData.h"
#include "ViewLogin.h"
#include "game/platform/loginServer.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"

namespace {
// The answer tells who the player is in the room, and where it is if that isn't here.
void open(const Screen& screen, const Json& call, const Act& entered, const Act& refused) {
    const auto load = [entered](const Json& reply) {
        const auto place = from<ServerAssignment>(reply);
        if (place.role.uid) the<RoleState>().uinfo = place.role;
        if (entered) entered();
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room, place);
    };
    screen.ask(call, load, refused);
}

void moveTo(const Screen& screen, const ServerAssignment& place, const Act& arrived) {
    loginServer(place, screen.whileShown(arrived), screen.whileShown([] { returnToLogin(TEXT("伺服器連接失敗!")); }));
}
}  // namespace

void enterRoom(const Screen& screen, int mode, const Json& call, const Act& entered, const Act& refused) {
    const auto next = [=, &screen] { open(screen, call, entered, refused); };
    const auto move = [=, &screen](const Json& place) { moveTo(screen, from<ServerAssignment>(place), next); };
    screen.ask({"Home@selectServer", mode}, move, refused);
}

void watchContest(const Screen& screen, int64_t rid) {
    constexpr int mainServer = 1000;
    ServerAssignment home{.server = the<RoleState>().serverInfo};
    home.server.sid = mainServer;
    const auto watch = [rid] {
        auto& user = the<RoleState>();
        user.uinfo.mode = GameMode::CONTINE;
        user.watchRid = rid;
        user.in_watch = true;
    };
    moveTo(screen, home, [=, &screen] { open(screen, {"Emperor@observe"}, watch, {}); });
}
