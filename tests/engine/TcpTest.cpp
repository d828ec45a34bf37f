#include "engine/Tcp.h"

#include <gtest/gtest.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "engine/Network.h"

using boost::asio::ip::tcp;

namespace {
// Sends back what it gets, and hangs up at an "x".
class Echo {
public:
    Echo() {
        door.async_accept(line, [this](auto error) {
            if (!error) listen();
        });
    }
    std::string port() const { return std::to_string(door.local_endpoint().port()); }

private:
    void listen() {
        line.async_read_some(boost::asio::buffer(buffer), [this](auto error, size_t bytes) {
            if (error) return;
            const std::string_view got(buffer.data(), bytes);
            boost::asio::write(line, boost::asio::buffer(got));
            if (got.find('x') == got.npos) return listen();
            line.close();
        });
    }

    std::array<char, 4096> buffer{};
    tcp::acceptor door{Network::io(), {boost::asio::ip::address_v4::loopback(), 0}};
    tcp::socket line{Network::io()};
};

// What a connection tells, in order: + connected, ! not connected, the bytes, - lost.
struct Diary {
    std::string heard;
    Tcp::Listeners listeners() {
        return {[this](const std::string& error) { heard += error.empty() ? '+' : '!'; },
                [this](std::string_view bytes) { heard += bytes; }, [this](auto&&...) { heard += '-'; }};
    }
    void waitFor(size_t length) {
        for (int i = 0; i < 300 && heard.size() < length; ++i) Network::waitFor(.005);
        for (int i = 0; i < 3; ++i) Network::waitFor(.005);  // what should not come any more
    }
};
}  // namespace

TEST(Tcp, BringsBytesInOrderAndTellsItsEndOnce) {
    Echo echo;
    Diary diary;
    Tcp line("127.0.0.1", echo.port(), diary.listeners());
    line.send("sent before it stood,");
    diary.waitFor(22);
    line.send("a,");
    line.send("b,");
    diary.waitFor(26);
    line.send("x");
    diary.waitFor(28);
    line.send("nobody hears this");
    diary.waitFor(0);
    EXPECT_EQ(diary.heard, "+sent before it stood,a,b,x-");
}

TEST(Tcp, CarriesMoreThanABufferHolds) {
    Echo echo;
    Diary diary;
    std::string all;
    for (int i = 0; all.size() < 500'000; ++i) all += std::to_string(i);
    Tcp line("127.0.0.1", echo.port(), diary.listeners());
    line.send(all);
    diary.waitFor(all.size() + 1);
    EXPECT_TRUE(diary.heard == "+" + all);
}

TEST(Tcp, FailedConnectionIsToldOnceAndNeverLost) {
    for (const auto& [host, port] : {std::pair{"127.0.0.1", "1"}, {"nowhere.invalid", "1"}, {"", ""}}) {
        Diary diary;
        Tcp line(host, port, diary.listeners());
        line.send("too early");
        diary.waitFor(1);
        line.send("too late");
        diary.waitFor(1);
        EXPECT_EQ(diary.heard, "!") << host;
    }
}

TEST(Tcp, IsSilentOnceClosedAlsoFromItsOwnListeners) {
    Echo echo, other;
    Diary diary;
    { Tcp line("127.0.0.1", echo.port(), diary.listeners()); }
    std::unique_ptr<Tcp> line;
    auto listeners = diary.listeners();
    listeners.received = [&](std::string_view bytes) {
        line.reset();
        diary.heard += bytes;
    };
    line = std::make_unique<Tcp>("127.0.0.1", other.port(), listeners);
    line->send("x");
    diary.waitFor(3);
    EXPECT_EQ(diary.heard, "+x");
}
