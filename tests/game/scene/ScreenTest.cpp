#include "game/scene/Screen.h"

#include <gtest/gtest.h>

#include "engine/guard.h"
#include "game/scene/SceneMain.h"
#include "tests/Player.h"

namespace {
struct Desk : View {
    void loadLayout() override {
        view = make<Node>();
        begin();
    }
    void onShow() {}

    // All that ask are the same function to the compiler.
    void askFor(int& heard) const {
        ask({"Role@getInfo"}, [&heard](const Json&) { ++heard; });
    }
};

// Before a server that they ask by one call.
struct Callers : Player {
    Callers() {
        logIn();
        the<SceneMain>().showView<Desk>();
        before = server().calls("Role@getInfo");
    }
    int calls() { return server().calls("Role@getInfo") - before; }
    int before;
};
}  // namespace

TEST(Screen, AllCallersOfTheSameCallGetTheAnswer) {
    Callers player;
    int first = 0, second = 0;
    guarded([&] {
        the<Desk>().askFor(first);
        the<Desk>().askFor(second);
    });
    player.settle();
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 1);
    EXPECT_EQ(player.calls(), 1);
}

TEST(Screen, AnAnswerIsHandledOnceHoweverOftenAButtonIsTapped) {
    Callers player;
    int heard = 0;
    for (int tap = 0; tap < 3; ++tap) guarded([&] { the<Desk>().askFor(heard); });
    player.settle();
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(player.calls(), 1);
}
