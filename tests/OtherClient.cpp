#include "tests/OtherClient.h"

#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/Clock.h"
#include "game/connection/GameSocket.h"
#include "game/entry/ViewLoadData.h"
#include "game/platform/LoginInfo.h"
#include "game/platform/PlatformLocal.h"
#include "game/scene/SceneMain.h"

namespace {
constexpr int orders = 3;  // where the second process reads and answers them
constexpr char end = '\n';

void say(int line, std::string text) {
    text += end;
    for (size_t sent = 0; sent < text.size();) {
        const auto count = send(line, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) throw std::runtime_error("the other client is gone");
        sent += size_t(count);
    }
}

std::string hear(int line) {
    std::string text;
    for (char next = 0; recv(line, &next, 1, 0) == 1; text += next)
        if (next == end) return text;
    throw std::runtime_error("the other client is gone");
}

std::string obey(Robot& robot, const std::string& what, const std::string& widget) {
    if (what == "frame") robot.frame();
    if (what == "tap") robot.tap(widget);
    if (what == "type") robot.type(widget);
    if (what == "sees") return robot.sees(widget) ? "yes" : "";
    if (what == "reaches") return robot.reaches(widget) ? "yes" : "";
    if (what == "read") return robot.read(widget);
    if (what == "capture") robot.capture(widget);
    return "";
}
}  // namespace

// ---- Beside the first client

OtherClient::OtherClient(Player& beside, const std::string& account) : player(beside) {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends)) throw std::runtime_error("no line to another client");
    const auto gateway = player.server().gateway.address();
    process = fork();
    if (!process) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        dup2(ends[1], orders);
        close_range(orders + 1, ~0U, 0);  // the servers' lines among them, which would never be lost
        execl("/proc/self/exe", "/proc/self/exe", "--beside", gateway.c_str(), account.c_str(), nullptr);
        _exit(1);
    }
    close(ends[1]);
    line = ends[0];
    Clock::onStep([this] {
        player.server().advance();
        order("frame");
    });
}

OtherClient::~OtherClient() {
    Clock::onStep([&server = player.server()] { server.advance(); });
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
    close(line);
}

std::string OtherClient::order(const std::string& what, const std::string& widget) {
    say(line, what + " " + widget);
    const auto answer = hear(line);
    if (answer.starts_with("!")) throw std::runtime_error("the other client " + answer.substr(1));
    return answer;
}

OtherClient& OtherClient::tap(const std::string& widget) {
    order("tap", widget);
    return *this;
}

OtherClient& OtherClient::type(const std::string& text) {
    order("type", text);
    return *this;
}

OtherClient& OtherClient::waitFor(const std::string& widget, float atMost) {
    return waitUntil([&] { return sees(widget); }, widget, atMost);
}

OtherClient& OtherClient::waitUntil(const std::function<bool()>& holds, const std::string& what, float atMost) {
    player.waitUntil(holds, what + " at the other client", atMost);
    return *this;
}

bool OtherClient::sees(const std::string& widget) { return !order("sees", widget).empty(); }
bool OtherClient::reaches(const std::string& widget) { return !order("reaches", widget).empty(); }
std::string OtherClient::read(const std::string& widget) { return order("read", widget); }

OtherClient& OtherClient::capture(const std::string& pngFile) {
    order("capture", pngFile);
    return *this;
}

practice::Player& addAccount(Player& player, const std::string& account, int office) {
    const auto own = the<LoginInfo>().account;
    const auto logIn = [&player](const std::string& name) -> practice::Player& {
        the<GameSocket>().close2();
        return player.logIn(name).me();
    };
    auto& added = logIn(account);
    added.role().office = office;
    logIn(own);
    return added;
}

// ---- In its own process

void OtherClient::play(const std::string& gateway, const std::string& account) {
    PlatformLocal::gateway = gateway;
    StartedGame game;
    Robot robot;
    the<LoginInfo>() = {.isAClogin = true, .account = account, .session = "secret"};
    the<SceneMain>().showView<ViewLoadData>(the<LoginInfo>());
    while (true) {
        const auto text = hear(orders);
        const auto blank = text.find(' ');
        std::string answer;
        try {
            answer = obey(robot, text.substr(0, blank), text.substr(blank + 1));
        } catch (const std::exception& error) {
            answer = std::string("!") + error.what();
            std::ranges::replace(answer, end, ' ');
        }
        say(orders, answer);
    }
}
