#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/write.hpp>
#include <csignal>

#include "bench.h"
#include "core/ByteArray2.h"
#include "engine/Network.h"
#include "engine/Timers.h"
#include "game/connection/GameSocket.h"
#include "game/start.h"
#include "game/store/records/lords.h"

// What 100 calls cost the client from `send` to their answers, beside the bare writing and reading of their JSON.
namespace {
using boost::asio::ip::tcp;

const Json call = {"Role@check", 100'001, 1};
constexpr int calls = 100;
const auto answer = Json{{"r", 1}, {"d", toJson(RoleRecord{})}, {"ts", 1'700'000'000}}.dump();

// In a process of its own, so that only the client is measured.
[[noreturn]] void answerEverything(tcp::acceptor& door) {
    auto line = door.accept();
    line.set_option(tcp::no_delay(true));
    FrameReader requests;
    for (std::string bytes(10'000, 0);;) {
        boost::system::error_code ended;
        requests.add(std::string_view(bytes).substr(0, line.read_some(boost::asio::buffer(bytes), ended)));
        if (ended) std::_Exit(0);
        ByteArray2 answers;
        while (const auto request = requests.next()) {
            ByteArray2 head(*request);
            const auto opcode = head.read<int32_t>(), id = head.read<int32_t>();
            answers.write(int32_t(12 + answer.size())).write(*opcode).write(*id).writeString<int32_t>(answer);
        }
        boost::asio::write(line, boost::asio::buffer(answers.getBuf()));
    }
}

void runUntil(const int& count, int wanted) {
    while (count < wanted) {
        Network::io().restart();
        Network::io().run_one();
    }
}

void throughTheLine(benchmark::State& state) {
    tcp::acceptor door(Network::io(), {boost::asio::ip::address_v4::loopback(), 0});
    const auto port = std::to_string(door.local_endpoint().port());
    const auto server = fork();
    if (!server) answerEverything(door);

    startGame();
    int connected = 0;
    the<GameSocket>().connect("127.0.0.1", port, [&] { ++connected; });
    runUntil(connected, 1);
    measure(state, [] {
        int answered = 0;
        for (int i = 0; i < calls; ++i) the<GameSocket>().send(call, [&](const Json&) { ++answered; });
        runUntil(answered, calls);
        Timers::advance(0);  // the next frame
    });
    endGame();
    kill(server, SIGKILL);
}
BENCHMARK(throughTheLine)->Name("calls")->UseManualTime();

void bare(benchmark::State& state) {
    measure(state, [] {
        for (int i = 0; i < calls; ++i) {
            benchmark::DoNotOptimize(call.dump());
            benchmark::DoNotOptimize(Json::parse(answer));
        }
    });
}
BENCHMARK(bare)->Name("calls, bare")->UseManualTime();
}  // namespace
