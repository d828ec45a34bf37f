#include "Server.h"

#include <algorithm>

#include "Delivery.h"
#include "Door.h"
#include "Wire.h"
#include "call.h"
#include "engine/Files.h"
#include "engine/guard.h"
#include "game/store/records/lords.h"
#include "game/store/records/servers.h"
#include "languages.h"
#include "players.h"
#include "rivals/names.h"
#include "rules/Match.h"
#include "rules/awards.h"
#include "servers.h"

namespace practice {
namespace {
constexpr int heartbeatSeconds = 15;
constexpr int savingSeconds = 30;  // a world with many rooms takes a while to write

// Whether a match is on: then rivals and time change the world without any call.
bool isPlayed(World& world) {
    return std::ranges::any_of(world.rooms, [](auto& entry) {
        const auto& match = entry.second.template the<Match>();
        return match.pace && !match.overTs;
    });
}
}  // namespace

Server::Server(std::string path, int port) : gateway(world, port), file(std::move(path)) {
    for (int sid = 1; sid <= contestServer; ++sid) {
        const auto number = std::to_string(sid);
        ports.push_back(port ? port + sid : 0);
        // Names without words: the language of the client isn't known yet.
        world.servers.push_back({sid, "S" + number, "", gateway.address() + "/" + number});
    }
    open();
    if (const auto saved = Files::readFrom(file)) try {
            world.load(Json::parse(*saved));
            for (auto* player : everyPlayer(world))
                if (player->role().uid) learn(player->role(), 0);  // levels may have become cheaper since
        } catch (const std::exception& error) {
            throw std::runtime_error("the world in " + file + " is damaged; delete it to start anew: " + error.what());
        }
}

Server::~Server() {
    changed = true;  // the world may have been changed without a call
    save();
    drop();
}

void Server::open() {
    for (size_t i = 0; i < ports.size(); ++i) {
        auto& server = world.servers[i];
        const int sid = server.sid;
        doors.push_back(std::make_unique<Door>(
            ports[i], [this, sid](Door::Socket socket) { letIn(std::make_shared<Wire>(std::move(socket)), sid); }));
        ports[i] = doors.back()->port();
        server.address = "127.0.0.1:" + std::to_string(ports[i]);
        server.state = 1;
    }
}

void Server::letIn(std::shared_ptr<Wire> wire, int sid) {
    const auto line = std::make_shared<Line>(std::move(wire), world, sid);
    std::erase_if(lines, [](const auto& gone) { return gone.expired(); });
    lines.push_back(line);
    line->listen([this](Line& from, const Line::Message& message) { serve(from, message); });
}

void Server::serve(Line& line, const Line::Message& message) {
    if (message.opcode == Line::Heartbeat && message.text == "[5]") line.heard = true;
    if (message.opcode != Line::Request || silent) return;

    const auto request = parseJson(message.text);
    if (!request.is_array() || request.empty() || !request[0].is_string()) return line.drop();
    const std::string name = request[0];
    ++counts[name];

    const auto fault = faults.extract(name);
    const auto harm = fault ? std::optional(fault.mapped().harm) : std::nullopt;
    if (harm == Harm::Lose) return;
    if (harm == Harm::Garble) return line.send(Line::Reply, message.id, R"({"r":1,"d":)");
    if (harm == Harm::Refuse)
        return line.send(Line::Reply, message.id, Json{{"r", 0}, {"msg", fault.mapped().why}}.dump());

    std::string pushes;
    line.caught = &pushes;
    const auto before = balances(line);
    auto reply = answer(line, request);
    if (line.player) readNames(reply, languageOf(*line.player));
    tellBalances(line, before);
    line.caught = nullptr;
    changed = true;
    if (answersFirst) practice::answer(line, message.id, reply);
    postAll(line, pushes, name, reply);
    if (!answersFirst) practice::answer(line, message.id, reply);
}

Json Server::answer(Line& line, const Json& request) {
    const std::string name = request[0];
    Json reply = {{"r", 0}};
    try {
        const auto call = practice::calls().find(name);
        if (call == practice::calls().end()) throw std::runtime_error("there is no such call");
        reply["d"] = call->second(line, request);
        reply["r"] = 1;
    } catch (const Refusal& refusal) {
        reply["msg"] = refusal.what();
    } catch (const std::exception& error) {
        reply["msg"] = name + ": " + error.what();
        logLine("practice server: " + name + ": " + error.what());
    }
    reply["ts"] = world.now();
    return reply;
}

Json Server::ask(Player& player, const Json& call) {
    Line line(nullptr, world, roomServer);
    line.player = &player;
    changed = true;
    return answer(line, call).value("d", Json());
}

void Server::advance() {
    if (world.now() == lastSecond) return;
    lastSecond = world.now();
    for (const auto each : eachSecond()) guarded([&] { each(world); });  // what is damaged doesn't stop the rest
    changed |= isPlayed(world);
    if (world.stoppedUntil && world.stoppedUntil <= lastSecond) {
        world.stoppedUntil = 0;
        open();
    }
    if (lastSecond % heartbeatSeconds == 0 && !silent) askWhoIsThere();
    if (lastSecond % savingSeconds == 0) save();
}

// Drops clients that missed the last heartbeat.
void Server::askWhoIsThere() {
    eachLine([](Line& line) {
        if (!std::exchange(line.heard, false)) return line.drop();
        line.send(Line::Heartbeat, 0, "");
    });
}

void Server::save() {
    if (!changed) return;
    changed = !Files::write(file, world.save().dump());
    if (changed) logLine("The world can't be written to " + file + ". The server will try again.");
}

void Server::restart() {
    changed = true;
    save();
    drop();
    world.load(Json::parse(Files::readFrom(file).value()));
}

void Server::eachLine(const std::function<void(Line&)>& act) {
    for (const auto& known : lines)
        if (const auto line = known.lock(); line && line->open()) act(*line);
}

RoleRecord& Server::role() { return world.players.rbegin()->second.role(); }

int Server::calls(const std::string& name) const {
    const auto found = counts.find(name);
    return found == counts.end() ? 0 : found->second;
}

void Server::refuseOnce(const std::string& call, const std::string& why) { faults[call] = {Harm::Refuse, why}; }
void Server::garbleOnce(const std::string& call) { faults[call] = {Harm::Garble, ""}; }
void Server::loseOnce(const std::string& call) { faults[call] = {Harm::Lose, ""}; }

void Server::send(int opcode, int id, const std::string& text) {
    eachLine([&](Line& line) { line.send(opcode, id, text); });
}

void Server::sendBytes(const std::string& bytes) {
    eachLine([&](Line& line) { line.sendBytes(bytes); });
}

void Server::drop() {
    eachLine([](Line& line) { line.drop(); });
}

void Server::maintain(int seconds) {
    world.stoppedUntil = world.now() + seconds;
    for (auto& server : world.servers) server.state = 0;
    doors.clear();
    world.push("Home@serverStoped", world.stoppedUntil);
    eachLine([](Line& line) { line.hangUp(); });
}
}  // namespace practice
