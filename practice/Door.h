#pragma once
#include <utility>  // missing in the next one

#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <memory>

namespace practice {
// Accepts clients of this machine at one port until it is destroyed.
class Door {
public:
    using Socket = boost::asio::ip::tcp::socket;

    Door(int port, std::function<void(Socket)> entered);  // 0 takes a free port
    ~Door();
    int port() const;

private:
    struct Frame;
    std::shared_ptr<Frame> frame;
};
}  // namespace practice
