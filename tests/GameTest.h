#pragma once
#include <gtest/gtest.h>

#include "tests/Robot.h"

// A game that runs without a display, with no settings from before. An error that it reports fails the test.
class StartedGame {
public:
    StartedGame();
    ~StartedGame();
};
void allowErrors();  // where they are what it's about

class GameTest : public testing::Test, StartedGame {
protected:
    Robot robot;
};
