#include "ViewLoadData.h"
#include "ViewLogin.h"
#include "game/lobby/ViewContinue.h"
#include "game/platform/loginServer.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "game/store/records/GameMode.h"

namespace {
// The answer tells who the player is in the room, and where it is if that isn't here.
void open(const Screen& screen, const Json& call, int64_t watched, const Act& refused) {
    const auto load = [watched](const Json& reply) {
        const auto place = from<ServerAssignment>(reply);
        auto& user = the<RoleState>();
        if (place.role.uid) user.uinfo = place.role;
        user.in_watch = watched != 0;
        user.watchRid = watched;
        tell(StepDone{});  // the tutorial closes with this screen
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room, place);
    };
    screen.ask(call, load, refused);
}

void moveTo(const Screen& screen, const ServerAssignment& place, const Act& arrived) {
    loginServer(place, screen.whileShown(arrived), screen.whileShown([] { returnToLogin(TEXT("伺服器連接失敗!")); }));
}

void enter(const Screen& screen, int mode, const Json& call, int64_t watched, const Act& refused) {
    const auto next = [=, &screen] { open(screen, call, watched, refused); };
    const auto move = [=, &screen](const Json& place) { moveTo(screen, from<ServerAssignment>(place), next); };
    screen.ask({"Home@selectServer", mode}, move, refused);
}

void enterRoom(const EnterRoom& wish) { enter(wish.from, wish.mode, wish.call, 0, wish.refused); }

// A player who has just left the fight asks the server where he logged in.
void watchContest(const WatchContest& wish) {
    const Json call{"Emperor@observe"};
    if (!wish.wasIn) return enter(wish.from, GameMode::EMPEROR, call, wish.rid, wish.refused);
    ServerAssignment home{.server = the<Login>().serverInfo};
    home.server.sid = mainServer;
    moveTo(wish.from, home, [=, &screen = wish.from] { open(screen, call, wish.rid, wish.refused); });
}

// A match that goes on isn't left for another.
void enterFoundRoom(const RoomFound& room) {
    auto& scene = the<SceneMain>();
    if (scene.shows<ViewContinue>())
        scene.showView<ViewLoadData>(ViewLoadData::room, from<ServerAssignment>(room.assignment));
}

const Hears hears[] = {Hears(enterRoom), Hears(watchContest), Hears(enterFoundRoom),
                       Hears([](const GoHome&) { the<SceneMain>().showView<ViewLoadData>(the<LoginInfo>()); })};
}  // namespace
