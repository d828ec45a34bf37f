#pragma once
#include "game/scene/Screen.h"

// What a city does by itself: it upgrades its buildings so many times, and fills up its generals' troops after a
// battle. The switches show what the server has confirmed.
class StandingOrders {
public:
    explicit StandingOrders(Screen& city) : screen(city) {}

    void create();
    void show(int cid);
    void draw();

private:
    void tapUpgrading();
    void tapCount(int count);
    void upgrade(bool on, int count);
    void tapReplenishing();
    void keepCountsOpen();

    int upgradesLeft() const;

    Screen& screen;
    int cid = 0;
};
