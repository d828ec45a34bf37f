#include <gtest/gtest.h>

#include "engine/Panel.h"
#include "engine/Stage.h"
#include "tests/Robot.h"

TEST(Touches, VeilStopsTapsOnWhatLiesBehind) {
    Stage::open({.title = "test", .hidden = true});
    auto& button = Stage::scene().add(make<Panel>(Size{100, 100}));
    button.setName("button");
    button.setTouchable(true);
    Robot().tap("button");

    auto& veil = Stage::scene().add(make<Panel>(Size{500, 500}));
    veil.setTouchable(true);
    EXPECT_ANY_THROW(Robot().tap("button"));
    Stage::close();
}
