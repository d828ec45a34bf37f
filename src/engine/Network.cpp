#include "Network.h"

#include <chrono>

#include "Http.h"

// Never destroyed: the destructor would wait for a name server that doesn't answer.
boost::asio::io_context& Network::io() {
    static auto& context = *new boost::asio::io_context;
    return context;
}

void Network::poll() {
    io().restart();
    io().poll();
    Http::poll();
}

void Network::waitFor(double seconds) {
    const auto work = boost::asio::make_work_guard(io());
    io().restart();
    io().run_for(std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::duration<double>(seconds)));
    Http::poll();
}

void Network::forget() { Http::cancelAll(); }
