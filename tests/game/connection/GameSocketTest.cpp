#include "game/connection/GameSocket.h"

#include <boost/asio/ip/tcp.hpp>

#include "core/ByteArray2.h"
#include "core/Initiative.h"
#include "core/TimeUtils.h"
#include "core/strings.h"
#include "engine/Clock.h"
#include "engine/Network.h"
#include "engine/Stage.h"
#include "game/connection/news.h"
#include "game/entry/ViewLogin.h"
#include "game/errors/DlgError.h"
#include "game/scene/RetainPool.h"
#include "game/scene/SceneMain.h"
#include "game/settings/DlgLanguage.h"
#include "game/store/news.h"
#include "game/store/records/servers.h"
#include "practice/Delivery.h"
#include "practice/call.h"
#include "tests/OtherDevice.h"

namespace practice {
CALL(Test, echo, Line&, int number) { return number; }
CALL(Test, hangUp, Line& line) {
    line.drop();
    return {};
}
CALL(Test, sendBytes, Line& line, std::string bytes) {
    line.sendBytes(bytes);
    return {};
}
CALL(Test, push, Line& line, Json push) {
    line.send(Line::Push, 0, push.is_string() ? push.get<std::string>() : push.dump());
    return {};
}
}  // namespace practice

namespace {
GameSocket& socket() { return the<GameSocket>(); }

struct ViewEmpty : View {
    void loadLayout() override { view = make<Node>(); }
    void onShow() {}
};

// A player before an empty screen, with a line to the server.
struct Caller : Player {
    Caller() {
        the<SceneMain>().showView<ViewEmpty>();
        connect();
    }
};
}  // namespace

TEST(GameSocket, TenThousandCallsInARowLoseNothing) {
    Caller player;
    constexpr int calls = 10'000;
    int answered = 0, mistaken = 0;
    for (int i = 0; i < calls; ++i)
        socket().send({"Test@echo", i}, [&, i](const Json& number) {
            ++answered;
            mistaken += number != i;
        });
    player.waitUntil([&] { return answered == calls; }, "all answers");
    EXPECT_EQ(mistaken, 0);
    EXPECT_EQ(player.server().calls("Test@echo"), calls);
}

TEST(GameSocket, ARefusedCallTellsWhyAndLetsTheScreenGoOn) {
    Caller player;
    player.server().refuseOnce("Test@echo", "今日已達上限");
    EXPECT_EQ(player.ask({"Test@echo", 1}), nullptr);
    EXPECT_TRUE(player.sees("今日已達上限"));
    EXPECT_EQ(player.ask({"Test@echo", 1}), 1);
}

TEST(GameSocket, ACallThatNoFrameHoldsIsAnErrorAndNotSent) {
    Caller player;
    EXPECT_THROW(socket().send({"Test@echo", std::string(70'000, 'a')}), std::length_error);
    EXPECT_EQ(player.ask({"Test@echo", 1}), 1);
}

TEST(GameSocket, NothingCanBeTouchedUntilTheAnswerIsThere) {
    Caller player;
    the<SceneMain>().showDialog<DlgLanguage>([](const std::string&) {});
    player.server().silence();
    socket().send({"Test@echo", 1});
    EXPECT_THROW(player.tap("btn_close"), std::exception);
    player.wait(1.1f);
    EXPECT_TRUE(player.sees("img_waiting"));
    player.server().silence(false);
    player.ask({"Test@echo", 2});
    player.tap("btn_close");
}

TEST(GameSocket, WhatIsAskedQuietlyBlocksNothingHoweverManyCallsAreOpen) {
    Caller player;
    int blocked = 0, answered = 0;
    the<ViewEmpty>().hear([&](const Awaited&) { ++blocked; });
    const auto ask = [&] { socket().send({"Test@echo", 1}, [&](const Json&) { ++answered; }); };
    constexpr int many = 300;  // more than are on their way at a time
    {
        const Initiative byItself(Initiative::game);
        for (int i = 0; i < many; ++i) ask();
    }
    ask();
    player.waitUntil([&] { return answered == many + 1; }, "all answers");
    EXPECT_EQ(blocked, 1);
}

// The mark goes with answers and timers, and ends where a dialog opens.
TEST(GameSocket, ThePlayerWaitsForNothingThatFollowsFromAPush) {
    Caller player;
    player.logIn();
    int blocked = 0;
    the<SceneMain>().current_view->hear([&](const Awaited&) { ++blocked; });
    const auto ask = [](const GameSocket::Answered& next) { socket().send({"Test@echo", 1}, next); };
    bool done = false;
    the<SceneMain>().current_view->hear([&](const PlayerChanged&) {
        ask([&](const Json&) {
            GameScheduler::performWithDelayGlobal([&] { ask([&](const Json&) { done = true; }); }, .1f);
        });
    });
    player.server().send(practice::Line::Push, 0, R"({"r":1,"c":"Role@upInfo","d":{"exp":1}})");
    player.waitUntil([&] { return done; }, "the second answer");
    EXPECT_EQ(blocked, 0);
}

TEST(GameSocket, ALateAnswerToTheGameItselfCountsAndThePlayerIsNotAsked) {
    Caller player;
    player.server().world.the<practice::Delivery>().answersLate = 11;
    int answers = 0, mayAskAgain = 0;
    {
        const Initiative byItself(Initiative::game);
        socket().send(
            {"Test@echo", 1}, [&](const Json&) { ++answers; }, [&] { ++mayAskAgain; });
    }
    player.wait(10.2f);
    EXPECT_FALSE(the<SceneMain>().isAsking());
    EXPECT_EQ(mayAskAgain, 1);
    player.waitUntil([&] { return answers; }, "the late answer");
    EXPECT_EQ(mayAskAgain, 1);
}

TEST(GameSocket, WaitingOnDoesNotEndWhatTheGameAwaitsByItself) {
    Caller player;
    player.server().silence();
    socket().send({"Test@echo", 1});
    player.wait(5);
    bool mayAskAgain = false;
    {
        const Initiative byItself(Initiative::game);
        socket().send({"Test@echo", 2}, {}, [&] { mayAskAgain = true; });
    }
    player.waitFor("網路連接逾時，請重新登入", 6).tap("btn_no");
    player.waitUntil([&] { return mayAskAgain; }, "the end of its patience", 6);
}

// Some servers leave a call that fails there without an answer, each time.
TEST(GameSocket, LostAnswersDoNotUseUpTheNumbersOfCalls) {
    for (const auto of : {Initiative::game, Initiative::player}) {
        SCOPED_TRACE(of);
        Caller player;
        player.server().silence();
        {
            const Initiative as(of);
            for (int i = 0; i < 200; ++i) socket().send({"Test@echo", i});
        }
        player.wait(5);
        player.server().silence(false);
        int answer = 0;
        socket().send({"Test@echo", 7}, [&](const Json& number) { answer = from<int>(number); });
        if (of == Initiative::player) player.waitFor("網路連接逾時，請重新登入", 11).tap("btn_no");
        player.waitUntil([&] { return answer; }, "the answer", 11);
        EXPECT_EQ(answer, 7);
    }
}

TEST(GameSocket, ACallWithoutAnAnswerDoesNotWaitForever) {
    Caller player;
    player.server().garbleOnce("Test@echo");
    EXPECT_EQ(player.ask({"Test@echo", 1}), nullptr);
    EXPECT_EQ(player.ask({"Test@hangUp"}), nullptr);
    EXPECT_EQ(player.ask({"Test@echo", 1}), nullptr);  // there is no line
    player.connect();
    EXPECT_EQ(player.ask({"Test@echo", 1}), 1);
}

TEST(GameSocket, ALostLineLeadsToTheLoginView) {
    const std::map<Json, std::string> losses = {
        {{"Test@hangUp"}, "網絡連接斷開: 伺服器主動斷開連接"},
        {{"Test@sendBytes", "\x7f\x7f\x7f\x7f"}, "網絡連接斷開: 非法的網路包長度"},
    };
    for (const auto& [call, told] : losses) {
        Caller player;
        socket().send(call);
        player.waitFor(told);
        EXPECT_TRUE(the<SceneMain>().shows<ViewLogin>());
        EXPECT_FALSE(socket().hasConnected());
    }
}

TEST(GameSocket, ASilentServerIsAskedAboutAfterTenSecondsAndAgainAfterTenMore) {
    Caller player;
    player.logIn();
    player.server().silence();
    socket().send({"Role@getInfo"});
    player.wait(9.8f);
    EXPECT_FALSE(player.sees("網路連接逾時，請重新登入"));
    player.wait(.4f);
    EXPECT_TRUE(player.sees("網路連接逾時，請重新登入"));
    player.tap("btn_no").wait(9.8f);
    EXPECT_FALSE(player.sees("網路連接逾時，請重新登入"));
    player.wait(.4f).tap("btn_yes");
    EXPECT_TRUE(player.sees("網絡連接斷開: 網路連接逾時"));
    EXPECT_TRUE(the<SceneMain>().shows<ViewLogin>());
}

// Another question may take its place, or the next loading may begin under it.
TEST(GameSocket, TheQuestionAboutALostAnswerComesBackUntilItIsAnswered) {
    Caller player;
    player.server().silence();
    socket().send({"Test@echo", 1});
    const std::function<void()> ways[] = {[&] {
                                              the<SceneMain>().showDialogAlertYesNo("甲");
                                              player.tap("btn_yes");
                                          },
                                          [] { the<RetainPool>().releaseRetainView(); }};
    for (const auto& hide : ways) {
        player.waitFor("網路連接逾時，請重新登入", 11);
        hide();
        EXPECT_FALSE(the<SceneMain>().isAsking());
    }
    player.waitFor("網路連接逾時，請重新登入", 11).tap("btn_no");
}

TEST(GameSocket, WaitingOnFreesTheScreenAtOnce) {
    Caller player;
    the<SceneMain>().showDialog<DlgLanguage>([](const std::string&) {});
    player.server().silence();
    socket().send({"Test@echo", 1});
    player.waitFor("網路連接逾時，請重新登入", 11).tap("btn_no").frame();
    player.tap("btn_close");
}

TEST(GameSocket, TheQuestionAboutALineGoesWithIt) {
    Caller player;
    player.server().silence();
    socket().send({"Test@echo", 1});
    player.waitFor("網路連接逾時，請重新登入", 11);
    player.server().drop();
    player.waitUntil([] { return the<SceneMain>().shows<ViewLogin>(); }, "the login view");
    EXPECT_FALSE(the<SceneMain>().isAsking());
}

TEST(GameSocket, ALoginMayTakeTwentySecondsAndAPushIsNoAnswerToIt) {
    Caller player;
    player.server().silence();
    socket().send(the<LoginInfo>().request());
    player.wait(19.8f);
    EXPECT_FALSE(player.sees("網路連接逾時，請重新登入"));
    player.server().send(practice::Line::Push, 0, R"({"r":1,"c":"Home@login","d":false})");
    player.wait(.4f);
    EXPECT_TRUE(player.sees("網路連接逾時，請重新登入"));
    player.tap("btn_no").wait(19.8f);
    EXPECT_FALSE(player.sees("網路連接逾時，請重新登入")) << "he waits as long again";
}

TEST(GameSocket, TheServersTimeCounts) {
    Caller player;
    auto& time = the<TimeUtils>();
    player.server().world.ahead = 5000;
    int64_t before = 0;
    socket().send({"Test@echo", 1}, [&](const Json&) { before = time.getUnixTimeStamp(); });
    player.ask({"Test@echo", 2});
    EXPECT_EQ(before, int64_t(Clock::now()));  // an answer is handled in the time that its call was made in
    EXPECT_EQ(time.getUnixTimeStamp(), player.server().world.now());
    player.server().send(practice::Line::Time, 0, "1234567890");
    player.waitUntil([&] { return time.getUnixTimeStamp() / 10 == 123456789; }, "the time it tells");
}

TEST(GameSocket, TheServerHearsThatSomebodyIsThere) {
    Caller player;
    player.wait(31);
    EXPECT_TRUE(socket().hasConnected());
}

// What the server should never send is told to the player, and the game goes on.
TEST(GameSocket, NonsenseIsReportedAndTheLineStays) {
    struct Nonsense {
        int opcode, id;
        std::string text, told;
    };
    const Nonsense all[] = {
        {77, 0, "", "undefined opcode of server message：77"},
        {practice::Line::Reply, 199, "{}", "can't find msg callback, msgid=199"},
        {practice::Line::Push, 0, "no json", "incorrect server push msg: no json"},
        {practice::Line::Push, 0, R"({"r":0,"c":"Home@login"})",
         R"(incorrect server push msg: {"r":0,"c":"Home@login"})"},
    };
    Caller player;
    allowErrors();
    for (const auto& [opcode, id, text, told] : all) {
        player.server().send(opcode, id, text);
        player.waitFor(told).tap("btn_yes");
    }
    player.server().send(practice::Line::Push, 0, R"({"r":1,"c":"No@such"})");
    player.waitUntil([] { return the<SceneMain>().findDialog<DlgError>(); }, "the error");
    EXPECT_EQ(player.ask({"Test@echo", 1}), 1);
}

TEST(GameSocket, ASecondLoginPutsTheFirstOneOut) {
    Caller player;
    player.logIn();
    {
        OtherDevice device(player);
        player.waitFor(OtherDevice::question);
        EXPECT_FALSE(player.sees("網絡連接斷開: 伺服器主動斷開連接"));  // it would lie over the question
        player.tap("btn_yes");
        EXPECT_TRUE(the<SceneMain>().shows<ViewLogin>());
    }
    player.logIn();
    OtherDevice device(player);
    player.waitFor(OtherDevice::question).tap("btn_no");
    EXPECT_TRUE(Stage::quitting());
}

TEST(GameSocket, DecliningToComeBackAfterASecondLoginEndsTheGame) {
    Caller player;
    player.logIn();
    OtherDevice device(player);
    player.waitFor(OtherDevice::question).tap("btn_close");
    EXPECT_TRUE(Stage::quitting());
}

TEST(GameSocket, TheServersRememberAfterARestart) {
    Caller player;
    player.logIn();
    const auto role = player.ask({"Role@getInfo"});
    player.server().restart();
    player.waitUntil([] { return !socket().hasConnected(); }, "the end of the line");
    player.logIn();
    EXPECT_EQ(player.ask({"Role@getInfo"}), role);
}

TEST(GameSocket, NobodyGetsInDuringMaintenance) {
    Caller player;
    const auto address = split(player.server().world.servers[0].address, ":");
    player.server().maintain(5);
    player.waitUntil([] { return !socket().hasConnected(); }, "the end of the line");
    bool refused = false;
    socket().connect(
        address[0], address[1], [] {}, [&] { refused = true; });
    player.waitFor("伺服器連接失敗!").tap("btn_yes");
    EXPECT_TRUE(refused);
    player.wait(6);
    player.connect();
    EXPECT_EQ(player.ask({"Test@echo", 1}), 1);
}

// A full house: the system doesn't even say no.
TEST(GameSocket, AServerThatCannotBeReachedIsGivenUp) {
    using boost::asio::ip::tcp;
    Caller player;
    tcp::acceptor door(Network::io(), tcp::v4());
    door.bind({boost::asio::ip::address_v4::loopback(), 0});
    door.listen(0);
    tcp::socket first(Network::io());
    first.connect(door.local_endpoint());

    bool failed = false;
    socket().connect(
        "127.0.0.1", std::to_string(door.local_endpoint().port()), [] {}, [&] { failed = true; });
    player.wait(9.5f);
    EXPECT_FALSE(failed);
    player.wait(1);
    EXPECT_TRUE(failed);
}
