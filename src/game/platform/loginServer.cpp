#include "loginServer.h"

#include "Platform.h"
#include "core/ifFirst.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

namespace {
// A new server answers nothing else until it has let the player in: if he waits on, he knocks again.
struct Entrance {
    Act knock;
};
const Hears waitedOn([](const WaitedOn&) {
    if (const auto knock = the<Entrance>().knock) knock();
});
}  // namespace

void loginServer(const ServerAssignment& assignment, Act arrived, Act failed) {
    auto& user = the<RoleState>();
    if (assignment.role.uid) user.uinfo = assignment.role;
    const auto& server = assignment.server;
    const auto address = split(server.address, ":");
    if (address.size() != 2) return arrived();

    const auto answered = std::make_shared<bool>();
    const auto letIn = ifFirst(answered, [&user, arrived](const Json& reply) {
        if (const auto role = from<ServerAssignment>(reply).role; role.uid) user.uinfo = role;
        arrived();
    });
    const auto knock = [=, &user, refused = ifFirst(answered, failed)] {
        if (!*answered)
            the<GameSocket>().send({"Home@loginServer", user.uinfo.uid, the<Platform>().getDeviceId()}, letIn, refused);
    };
    const auto connected = [knock] {
        the<Entrance>().knock = knock;
        knock();
    };
    the<GameSocket>().connect(address[0], address[1], connected, failed);
    the<Login>().serverId = server.sid;
}

void returnToMainServer(const Act& arrived, Act failed) {
    const auto& login = the<Login>();
    auto home = login.serverInfo;
    home.sid = mainServer;
    if (login.serverId == mainServer) return arrived();
    loginServer({.server = home}, arrived, std::move(failed));
}
