#pragma once
#include <string>

#include "game/guide/Pointer.h"
#include "game/home/Advisor.h"

struct Advice {
    std::string words, mood;
    bool operator==(const Advice&) const = default;
};

// What a newcomer is to do next, as the advisor puts it. The tips follow one another.
Advice adviceFor(int step, int tip, bool rewardWaits);

// The advisor stands by newcomers once they have set out for the first time, until they hold an office.
class Guidance {
public:
    explicit Guidance(MainView& screen) : screen(screen), advisor(screen) {}

    void create();

private:
    void settleStep();
    void show(bool needed);
    void speak();
    void fold();
    void inviteToBattle();

    MainView& screen;
    Advisor advisor;
    Pointer pointer;
    int tip = 1;
    bool folded = false;                  // by the player
    bool battle = false, looked = false;  // his first battle goes on, and he has looked at it
};
