#include "Tcp.h"

#include <array>
#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "Network.h"
#include "guard.h"

using boost::asio::ip::tcp;
using Error = boost::system::error_code;

struct Tcp::Line : std::enable_shared_from_this<Line> {
    tcp::resolver resolver{Network::io()};
    tcp::socket socket{Network::io()};
    Listeners listeners;
    std::array<char, 16384> buffer{};
    std::string sending, unsent;
    bool stands = false, closed = false;

    void connect(const std::string& host, const std::string& port) {
        resolver.async_resolve(host, port, [self = shared_from_this()](Error error, const auto& places) {
            if (self->closed) return;
            if (error) return self->finishConnecting(error);
            boost::asio::async_connect(self->socket, places, [self](Error failed, const tcp::endpoint&) {
                if (!self->closed) self->finishConnecting(failed);
            });
        });
    }

    void finishConnecting(Error error) {
        if (error)
            close();
        else
            start();
        if (const auto kept = listeners.connected) guarded([&] { kept(error ? error.message() : ""); });
    }

    void start() {
        stands = true;
        Error ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        receive();
        sendNext();
    }

    void receive() {
        socket.async_read_some(boost::asio::buffer(buffer), [self = shared_from_this()](Error error, size_t bytes) {
            if (self->closed) return;
            if (error) return self->lose(error);
            guarded([&] { self->listeners.received({self->buffer.data(), bytes}); });
            if (!self->closed) self->receive();
        });
    }

    // Data that is added during a write is sent together after it.
    void sendNext() {
        sending = std::exchange(unsent, {});
        if (sending.empty()) return;
        boost::asio::async_write(socket, boost::asio::buffer(sending),
                                 [self = shared_from_this()](Error error, size_t) {
                                     if (self->closed) return;
                                     if (error) return self->lose(error);
                                     self->sendNext();
                                 });
    }

    void lose(Error error) {
        close();
        const auto loss = error == boost::asio::error::eof         ? Loss::ended
                          : error == boost::asio::error::timed_out ? Loss::timedOut
                                                                   : Loss::failed;
        if (const auto kept = listeners.lost) guarded([&] { kept(loss, error.message()); });
    }

    void close() {
        closed = true;
        Error ignored;
        resolver.cancel();
        socket.close(ignored);
    }
};

Tcp::Tcp(const std::string& host, const std::string& port, Listeners listeners) : line(std::make_shared<Line>()) {
    line->listeners = std::move(listeners);
    line->connect(host, port);
}

Tcp::~Tcp() { close(); }

void Tcp::send(std::string_view bytes) {
    if (line->closed) return;
    line->unsent += bytes;
    if (line->stands && line->sending.empty()) line->sendNext();
}

void Tcp::close() { line->close(); }
