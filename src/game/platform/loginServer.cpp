#include "loginServer.h"

#include "Platform.h"
#include "game/connection/GameSocket.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

void loginServer(const ServerAssignment& assignment, Act arrived, Act failed) {
    auto& user = the<RoleState>();
    if (assignment.role.uid) user.uinfo = assignment.role;
    const auto& server = assignment.server;
    const auto address = split(server.address, ":");
    if (address.size() != 2) return arrived();

    const auto logIn = [&user, arrived, failed] {
        the<GameSocket>().send(
            {"Home@loginServer", user.uinfo.uid, the<Platform>().getDeviceId()},
            [&user, arrived](const Json& reply) {
                if (const auto role = from<ServerAssignment>(reply).role; role.uid) user.uinfo = role;
                arrived();
            },
            failed);
    };
    the<GameSocket>().connect(address[0], address[1], logIn, failed);
    the<Login>().serverId = server.sid;
}

void returnToMainServer(const Act& arrived, Act failed) {
    const auto& login = the<Login>();
    auto home = login.serverInfo;
    home.sid = mainServer;
    if (login.serverId == mainServer) return arrived();
    loginServer({.server = home}, arrived, std::move(failed));
}
