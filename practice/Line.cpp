#include "Line.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/endian/arithmetic.hpp>

#include "Player.h"
#include "engine/guard.h"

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

template <class Value>
std::string bytesOf(const Value& value) {
    return {reinterpret_cast<const char*>(&value), sizeof value};
}
}  // namespace

void Line::listen(Listener next) {
    listener = std::move(next);
    co_spawn(
        socket.get_executor(), [self = shared_from_this()] { return self->receive(); }, detached);
}

awaitable<void> Line::receive() {
    try {
        while (open()) {
            const auto message = co_await next();
            if (open()) listener(*this, message);
        }
    } catch (const std::runtime_error&) {
        drop();  // the client has gone, or it sent what can't be read
    }
}

awaitable<Line::Message> Line::next() {
    big_int32_t length;
    co_await async_read(socket, buffer(&length, sizeof length), use_awaitable);
    RequestHead head;
    co_await async_read(socket, buffer(&head, sizeof head), use_awaitable);
    std::string text(head.length, 0);
    co_await async_read(socket, buffer(text), use_awaitable);
    if (size_t(length) != sizeof head + text.size()) throw std::runtime_error("a request of the wrong length");
    co_return Message{head.opcode, head.id, text};
}

void Line::send(int opcode, int id, const std::string& text) {
    const big_int32_t head[] = {int(12 + text.size()), opcode, id, int(text.size())};
    sendBytes(bytesOf(head) + text);
}

void Line::push(const std::string& handler, const Json& data) {
    send(Push, 0, Json{{"r", 1}, {"c", handler}, {"d", data}}.dump());
}

void Line::sendBytes(const std::string& bytes) {
    if (!open() || ending) return;
    waiting += bytes;
    if (sending.empty()) sendNext();
}

void Line::sendNext() {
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

void Line::hangUp() {
    ending = true;
    if (sending.empty()) drop();
}

void Line::drop() {
    boost::system::error_code ignored;
    socket.close(ignored);
    if (player && player->line.get() == this) player->line = nullptr;
    player = nullptr;
}
}  // namespace practice
