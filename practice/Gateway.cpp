#include "Gateway.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>

#include "Door.h"
#include "World.h"
#include "engine/Network.h"
#include "game/store/records/servers.h"
#include "rules/purchases.h"
#include "servers.h"

namespace practice {
using namespace boost::asio;
namespace http = boost::beast::http;

// Serves one page to one client.
struct Visit {
    static awaitable<void> serve(Door::Socket socket, std::weak_ptr<Gateway*> gateway) {
        boost::beast::flat_buffer buffer;
        http::request<http::string_body> request;
        co_await http::async_read(socket, buffer, request, use_awaitable);
        const auto here = gateway.lock();
        if (!here) co_return;
        const auto answer = (*here)->answer(std::string(request.target()), request.body());
        http::response<http::string_body> response(http::int_to_status(unsigned(answer.status)), 11, answer.body);
        response.keep_alive(false);
        response.prepare_payload();
        co_await http::async_write(socket, response, use_awaitable);
    }
};

Gateway::Gateway(World& world, int port) : world(world) {
    door = std::make_unique<Door>(port, [this](Door::Socket socket) {
        co_spawn(Network::io(), Visit::serve(std::move(socket), self), detached);
    });
}

Gateway::~Gateway() = default;

std::string Gateway::address() const { return "http://127.0.0.1:" + std::to_string(door->port()); }

// A stand-in for a store tells which order is paid, and in how many seconds.
void Gateway::takePayment(const std::vector<int64_t>& payment) {
    if (payment.size() == 2) payOrder(world, payment[0], world.now() + payment[1]);
}

// A page gives a list: 1 and what was asked for, or 0 for a fault, or 2 and words for the player.
Gateway::Answer Gateway::answer(const std::string& path, const std::string& form) {
    if (next) return *std::exchange(next, {});
    if (const auto file = files.find(path); file != files.end()) return {200, file->second};
    const std::string field = "params=";
    const auto asked = parseJson(form.starts_with(field) ? form.substr(field.size()) : "");
    if (asked.is_discarded()) return {200, R"([0, "no parameters"])"};

    Json found;
    if (path == "/k47gate/serverlist.php")
        found = std::vector(world.servers.begin(), world.servers.begin() + contestServer - 1);
    else if (path == "/k47gate/news.php")
        found = news;
    else if (path == "/k47gate/update.php")
        found = update;
    else if (path == "/k47gate/lua_err.php")
        errors.push_back(asked);
    else if (path == "/k47gate/practicestore.php")
        takePayment(from<std::vector<int64_t>>(asked));
    else if (asked == Json{"getStopTime"})
        found = world.stoppedUntil;
    else
        return {404, ""};
    return {200, Json{1, found}.dump()};
}
}  // namespace practice
