#pragma once
#include <utility>  // missing in the next one

#include <boost/asio/awaitable.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <functional>

#include "Line.h"

namespace practice {
// The socket below a line.
class Wire : public std::enable_shared_from_this<Wire> {
public:
    explicit Wire(boost::asio::ip::tcp::socket socket) : socket(std::move(socket)) {}

    using Received = std::function<void(const Line::Message&)>;
    void listen(Received received, std::function<void()> gone);
    bool open() const { return socket.is_open(); }
    void send(const std::string& bytes);
    void hangUp();  // once everything has been sent
    void drop();    // now

private:
    boost::asio::awaitable<void> receive();
    boost::asio::awaitable<Line::Message> next();
    void sendNext();

    boost::asio::ip::tcp::socket socket;
    Received received;
    std::function<void()> gone;
    std::string sending, waiting;
    bool ending = false;
};
}  // namespace practice
