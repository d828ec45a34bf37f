#include "player.h"

#include <unistd.h>

#include "bench.h"
#include "core/strings.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Network.h"
#include "engine/Stage.h"
#include "game/connection/GameSocket.h"
#include "game/platform/LoginInfo.h"
#include "game/platform/PlatformLocal.h"
#include "game/start.h"
#include "game/store/RoleState.h"
#include "game/store/records/servers.h"
#include "practice/Server.h"

namespace {
// In a process of its own, as a player's server is.
[[noreturn]] void serve(int tellAddress, const Welcome& welcome) {
    practice::Server server(Files::writable() + "world.json");
    const auto addresses = server.gateway.address() + " " + server.world.servers.at(0).address;
    if (write(tellAddress, addresses.data(), addresses.size()) < 0) std::_Exit(1);
    close(tellAddress);
    for (bool welcomed = false;;) {
        Network::waitFor(.1);
        server.advance();
        for (auto& [uid, player] : server.world.players)
            if (!welcomed && player.line && player.role().uid) {
                welcome(player);
                welcomed = true;
            }
    }
}

Json ask(const Json& call) {
    std::optional<Json> answer;
    the<GameSocket>().send(call, [&](const Json& reply) { answer = reply; });
    waitUntil([&] { return answer.has_value(); });
    return *answer;
}
}  // namespace

double waitUntil(const std::function<bool()>& holds) {
    double slowest = 0;
    while (Stage::late() || !holds()) {
        const double before = Clock::steady();
        Stage::frame(1 / 30.f);
        finishDrawing();
        slowest = std::max(slowest, Clock::steady() - before);
        Network::waitFor(.01);
    }
    return 1000 * slowest;
}

pid_t logIn(const Welcome& welcome) {
    int line[2];
    if (pipe(line)) return 0;
    const auto server = fork();
    if (!server) serve(line[1], welcome);
    close(line[1]);
    std::string told(200, 0);
    told.resize(size_t(std::max<ssize_t>(0, read(line[0], told.data(), told.size()))));
    const auto addresses = split(told, " "), game = split(addresses.at(1), ":");

    PlatformLocal::gateway = addresses[0];
    Stage::open({.title = "bench", .hidden = true});
    startGame();
    the<GameSocket>().connect(game[0], game[1], [] {});
    waitUntil([] { return the<GameSocket>().hasConnected(); });
    auto& login = the<LoginInfo>();
    login.isAClogin = true;
    login.account = "安";
    login.session = "secret";
    ask(login.request());
    ask({"Role@create", "安", 0, 1});
    Network::waitFor(.5);  // he is welcomed meanwhile
    the<RoleState>().uinfo = from<RoleRecord>(ask({"Role@getInfo"}));
    return server;
}
