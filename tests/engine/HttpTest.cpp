#include "engine/Http.h"

#include <gmock/gmock.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "engine/Files.h"
#include "engine/Network.h"

using boost::asio::ip::tcp;
using testing::HasSubstr;

namespace {
// Answers the first request with these bytes and hangs up; without any it keeps silent.
class Gateway {
public:
    explicit Gateway(std::string answer) : answer(std::move(answer)) {
        door.async_accept(line, [this](auto error) {
            if (!error) listen();
        });
    }
    std::string address() const { return "http://127.0.0.1:" + std::to_string(door.local_endpoint().port()) + "/"; }

    std::string asked;

private:
    void listen() {
        line.async_read_some(boost::asio::buffer(buffer), [this](auto error, size_t bytes) {
            if (error) return;
            asked.append(buffer.data(), bytes);
            if (answer.empty() || asked.find("sent") == asked.npos) return listen();
            boost::asio::write(line, boost::asio::buffer(answer));
            line.close();
        });
    }

    std::string answer;
    std::array<char, 4096> buffer{};
    tcp::acceptor door{Network::io(), {boost::asio::ip::address_v4::loopback(), 0}};
    tcp::socket line{Network::io()};
};

void carryOn() {
    for (int i = 0; Http::busy() && i < 500; ++i) Network::waitFor(.01);
}

const std::string whole = "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello";
const std::string cut = "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhello";
const std::string refused = "HTTP/1.1 503 Busy\r\nContent-Length: 4\r\n\r\nbusy";
}  // namespace

TEST(Http, EveryPostEndsInOneAnswer) {
    struct Case {
        std::string answer;
        int status;
        std::string body;
    } const cases[] = {
        {whole, 200, "hello"}, {refused, 503, "busy"}, {cut, 0, ""}, {"no http at all", 0, ""}, {"", 0, ""}};
    for (const auto& [answer, status, body] : cases) {
        Gateway gateway(answer);
        int answers = 0;
        Http::post(gateway.address(), "what is sent", .3f, [&](const Http::Answer& got) {
            ++answers;
            EXPECT_EQ(got.status, status) << answer;
            EXPECT_EQ(got.error.empty(), status != 0) << answer;
            EXPECT_EQ(status ? got.body : "", body);
        });
        carryOn();
        EXPECT_EQ(answers, 1) << answer;
        EXPECT_THAT(gateway.asked, HasSubstr("what is sent"));
    }
}

TEST(Http, AddressesThatNobodyAnswersEndToo) {
    for (const std::string address :
         {"http://127.0.0.1:1/", "http://nowhere.invalid/", "file:///etc/passwd", "", "http://"}) {
        int answers = 0;
        Http::post(address, "", 2, [&](const Http::Answer& got) {
            ++answers;
            EXPECT_EQ(got.status, 0) << address;
        });
        EXPECT_EQ(answers, 0) << "before the call had returned";
        carryOn();
        EXPECT_EQ(answers, 1) << address;
    }
}

TEST(Http, DownloadLeavesAWholeFileOrNone) {
    const auto path = Files::writable() + "package.zip";
    for (const auto& [answer, status] : {std::pair{whole, 200}, {refused, 503}, {cut, 0}}) {
        Files::remove(path);
        Gateway gateway(answer);
        int answers = 0;
        double share = 0;
        Http::download(
            gateway.address() + "?sent", path, 1, [&](double now) { share = now; },
            [&](const Http::Answer& got) {
                ++answers;
                EXPECT_EQ(got.status, status);
                EXPECT_EQ(Files::read(path).value_or("none"), status == 200 ? "hello" : "none");
            });
        carryOn();
        EXPECT_EQ(answers, 1);
        EXPECT_TRUE(status != 200 || share == 1);
    }
    int answers = 0;
    Http::download("http://127.0.0.1:1/", "/no/such/folder/file", 1, nullptr, [&](auto&) { ++answers; });
    EXPECT_EQ(answers, 0) << "before the call had returned";
    carryOn();
    EXPECT_EQ(answers, 1);
}

TEST(Http, MayBeUsedAndDroppedFromInsideItsAnswer) {
    Gateway gateway(whole), other(whole);
    std::string heard;
    Http::post(gateway.address(), "sent", 1, [&](auto&) {
        heard += "1";
        Http::post(other.address(), "sent", 1, [&](auto&) { heard += "2"; });
    });
    carryOn();
    EXPECT_EQ(heard, "12");

    Gateway third(whole), fourth(whole);
    const auto path = Files::writable() + "file";
    Http::post(third.address(), "sent", 1, [&](auto&) { heard += "3"; });
    Http::download(
        fourth.address() + "?sent", path, 1, [](double) { Http::cancelAll(); }, [&](auto&) { heard += "4"; });
    carryOn();
    EXPECT_EQ(heard.find('4'), heard.npos);
    EXPECT_FALSE(Http::busy());
    EXPECT_FALSE(Files::exists(path));
}
