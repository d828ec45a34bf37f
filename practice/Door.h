#pragma once
#include <utility>  // missing in the next one

#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <memory>

namespace practice {
// Lets clients of this machine in at one port, for as long as it is there.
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
