#pragma once
#include "game/scene/Screen.h"

// How many soldiers the player wants: typed, with a slider, none or all of them. The layouts' piece "soldiers".
class SoldierCount {
public:
    void create(const Screen& screen, Act changed);
    void set(int count);
    void limit(int most);  // what is being typed stays as long as there are so many
    operator int() const { return count; }

private:
    void drawSlider();
    void choose(int count);
    void type();

    Ui ui;
    Act changed;
    int count = 0, most = 0;
};
