#include "engine/Http.h"

#include <gmock/gmock.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>
#include <deque>
#include <filesystem>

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

TEST(Http, EveryPostCallsItsListenerOnce) {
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

TEST(Http, InvalidAndUnreachableAddressesFailOnce) {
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
    std::filesystem::create_symlink("/dev/full", path + ".new");
    Gateway gateway(whole);
    Http::download(gateway.address() + "?sent", path, 1, nullptr, [](auto& got) { EXPECT_EQ(got.status, 0); });
    carryOn();
    EXPECT_FALSE(std::filesystem::is_symlink(path + ".new")) << "half a file is left";

    int answers = 0;
    Http::download("http://127.0.0.1:1/", "/no/such/folder/file", 1, nullptr, [&](auto&) { ++answers; });
    EXPECT_EQ(answers, 0) << "before the call had returned";
    carryOn();
    EXPECT_EQ(answers, 1);
}

TEST(Http, OnlyADownloadFollowsRedirectsAndNotForEver) {
    const auto path = Files::writable() + "package.zip";
    const auto leadingTo = [](const std::string& address) {
        return "HTTP/1.1 302 Found\r\nLocation: " + address + "\r\nContent-Length: 4\r\n\r\nmove";
    };
    // What a download ends with that is led on so many times, to this address in the end.
    const auto download = [&](int times, std::string address) {
        std::deque<Gateway> gateways;
        while (times-- > 0) address = gateways.emplace_back(leadingTo(address)).address() + "?sent";
        Files::remove(path);
        int status = -1;
        Http::download(address, path, 1, nullptr, [&](const Http::Answer& got) { status = got.status; });
        carryOn();
        return std::pair(status, Files::read(path).value_or("none"));
    };
    for (const int times : {1, 5, 6}) {
        Gateway last(whole);
        const bool found = times <= 5;
        EXPECT_EQ(download(times, last.address() + "?sent"),
                  std::pair(found ? 200 : 0, std::string(found ? "hello" : "none")));
    }
    for (const auto* address : {"file:///etc/hostname", "ftp://127.0.0.1/"}) EXPECT_EQ(download(1, address).first, 0);

    Gateway gateway(leadingTo("http://127.0.0.1:1/"));
    Http::post(gateway.address(), "sent", 1, [](const Http::Answer& got) { EXPECT_EQ(got.status, 302); });
    carryOn();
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
