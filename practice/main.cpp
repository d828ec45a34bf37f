#include <boost/asio/error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <csignal>
#include <cstdlib>
#include <filesystem>

#include "Server.h"
#include "engine/Files.h"
#include "engine/Network.h"
#include "engine/guard.h"
#include "rules/Match.h"

namespace {
volatile std::sig_atomic_t ending = 0;
}

// practice-server [FILE [PORT [HOURS [PACE]]]]
int main(int count, char** words) try {
    const std::string file = count > 1 ? words[1] : "practice-world.json";
    const int port = count > 2 ? std::atoi(words[2]) : 7000;
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { ending = 1; });

    const auto* package = std::getenv("GAME_PACKAGE");
    Files::setShipped(package ? package : std::filesystem::path(words[0]).parent_path() / "package/");
    practice::Server server(file, port);
    server.world.ahead = count > 3 ? std::atof(words[3]) * 3600 : 0;
    constexpr double anHour = 24;  // most matches take an hour at this pace
    server.world.the<practice::Pace>().pace = count > 4 ? std::atof(words[4]) : anHour;
    logLine("The gateway is " + server.gateway.address() + ", the world is kept in " + file);
    while (!ending) {
        Network::waitFor(.1);
        server.advance();
    }
} catch (const std::exception& error) {
    const auto* refused = dynamic_cast<const boost::system::system_error*>(&error);
    const bool isTaken = refused && refused->code() == boost::asio::error::address_in_use;
    logLine(std::string("The practice server can't go on: ") + (isTaken ? "another one is running" : error.what()));
    return 1;
}
