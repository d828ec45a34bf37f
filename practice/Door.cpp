#include "Door.h"

#include "engine/Network.h"

namespace practice {
using boost::asio::ip::tcp;

// Shared, as a client may still be connecting when the door is destroyed.
struct Door::Frame : std::enable_shared_from_this<Frame> {
    Frame(int port, std::function<void(Socket)> entered)
        : acceptor(Network::io(), {boost::asio::ip::address_v4::loopback(), uint16_t(port)}),
          entered(std::move(entered)) {}

    tcp::acceptor acceptor;
    std::function<void(Socket)> entered;

    void wait() {
        acceptor.async_accept([self = shared_from_this()](auto error, Socket socket) {
            if (error || !self->acceptor.is_open()) return;
            socket.set_option(tcp::no_delay(true));  // or small messages wait for one another
            self->entered(std::move(socket));
            self->wait();
        });
    }
};

Door::Door(int port, std::function<void(Socket)> entered) : frame(std::make_shared<Frame>(port, std::move(entered))) {
    frame->wait();
}

Door::~Door() { frame->acceptor.close(); }
int Door::port() const { return frame->acceptor.local_endpoint().port(); }
}  // namespace practice
