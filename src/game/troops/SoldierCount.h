#pragma once
#include "game/scene/Screen.h"

// How many soldiers the player wants: typed, with a slider, none or all of them. The layouts' piece "soldiers".
class SoldierCount {
public:
    void create(const Screen& screen, Act changed);
    void show(int count, int most);
    operator int() const { return count; }

private:
    void choose(int count);
    void type();

    Ui ui;
    Act changed;
    int count = 0, most = 0;
};
