#include "Wire.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/endian/arithmetic.hpp>

namespace practice {
using namespace boost::asio;
using boost::endian::big_int32_t;
using boost::endian::big_uint16_t;

namespace {
struct RequestHead {
    big_int32_t opcode, id;
    big_uint16_t length;
};
static_assert(sizeof(RequestHead) == 10);
}  // namespace

void Wire::listen(Received onReceived, std::function<void()> onGone) {
    received = std::move(onReceived);
    gone = std::move(onGone);
    co_spawn(
        socket.get_executor(), [self = shared_from_this()] { return self->receive(); }, detached);
}

awaitable<void> Wire::receive() {
    try {
        while (open()) {
            const auto message = co_await next();
            if (open()) received(message);
        }
    } catch (const std::runtime_error&) {
        drop();  // the client has gone, or it sent what can't be read
    }
    received = {};  // it keeps the line alive
}

awaitable<Line::Message> Wire::next() {
    big_int32_t length;
    co_await async_read(socket, buffer(&length, sizeof length), use_awaitable);
    RequestHead head;
    co_await async_read(socket, buffer(&head, sizeof head), use_awaitable);
    std::string text(head.length, 0);
    co_await async_read(socket, buffer(text), use_awaitable);
    if (size_t(length) != sizeof head + text.size()) throw std::runtime_error("a request of the wrong length");
    co_return Line::Message{head.opcode, head.id, text};
}

void Wire::send(const std::string& bytes) {
    if (!open() || ending) return;
    waiting += bytes;
    if (sending.empty()) sendNext();
}

void Wire::sendNext() {
    sending = std::exchange(waiting, {});
    if (sending.empty()) {
        if (ending) drop();
        return;
    }
    async_write(socket, buffer(sending), [self = shared_from_this()](auto error, size_t) {
        self->sending.clear();
        if (error) return self->drop();
        self->sendNext();
    });
}

void Wire::hangUp() {
    ending = true;
    if (sending.empty()) drop();
}

void Wire::drop() {
    boost::system::error_code ignored;
    socket.close(ignored);
    if (const auto last = std::exchange(gone, {})) last();
}
}  // namespace practice
