#include "engine/Timers.h"

#include <gmock/gmock.h>

#include "EmptyScreen.h"

using testing::ElementsAre;

TEST(Timers, FireAfterOneIntervalEachTime) {
    const std::pair<float, int> callsIn6Seconds[] = {{0, 180},  {1 / 30.f, 180}, {.02f, 300}, {.05f, 120},
                                                     {.1f, 60}, {1, 6},          {3, 2},      {7, 0}};
    for (const auto& [interval, expected] : callsIn6Seconds) {
        EmptyScreen screen;
        int calls = 0;
        float told = 0;
        Timers::every(interval, [&](float elapsed) {
            ++calls;
            told += elapsed;
        });
        screen.wait(6);
        EXPECT_EQ(calls, expected) << interval;
        EXPECT_NEAR(told, expected ? 6 : 0, .001) << interval;
    }
}

TEST(Timers, ManySecondsStayInStep) {
    EmptyScreen screen;
    int calls = 0;
    Timers::every(1, [&](float) { ++calls; });
    for (int second = 1; second <= 600; ++second) {
        screen.wait(1);
        ASSERT_EQ(calls, second);
    }
}

TEST(Timers, OneShotOfNoDelayComesWithTheNextFrame) {
    EmptyScreen screen;
    std::string heard;
    Timers::once(0, [&] {
        heard += "a";
        Timers::once(0, [&] { heard += "b"; });
    });
    EXPECT_EQ(heard, "");
    screen.frame();
    EXPECT_EQ(heard, "a");
    screen.frame().frame();
    EXPECT_EQ(heard, "ab");
}

TEST(Timers, MayStopThemselvesAndOthersWhileTheyFire) {
    EmptyScreen screen;
    std::string heard;
    TimerHandle first = 0, second = 0;
    first = Timers::every(.01f, [&](float) {  // due three times a frame
        heard += "1";
        Timers::stop(first);
        Timers::stop(second);
    });
    second = Timers::every(0, [&](float) { heard += "2"; });
    screen.wait(1);
    EXPECT_EQ(heard, "1");
    Timers::stop(first);

    Timers::every(0, [&](float) {
        heard += "3";
        Timers::stopAll();
        Timers::once(0, [&] { heard += "4"; });
    });
    screen.wait(1);
    EXPECT_EQ(heard, "134");
}

TEST(Timers, GoOnAfterAnError) {
    EmptyScreen screen;
    int calls = 0, errors = 0;
    onError([&](const std::string&, const std::string&) { ++errors; });
    Timers::every(.1f, [&](float) {
        if (++calls == 1) throw std::runtime_error("first");
    });
    screen.wait(.5f);
    onError(nullptr);
    EXPECT_EQ(calls, 5);
    EXPECT_EQ(errors, 1);
}
