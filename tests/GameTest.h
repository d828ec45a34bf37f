#pragma once
#include <gtest/gtest.h>

#include "tests/Robot.h"

// A game that runs without a display, with no settings from before.
class StartedGame {
public:
    StartedGame();
    ~StartedGame();
};

class GameTest : public testing::Test, StartedGame {
protected:
    Robot robot;
};
