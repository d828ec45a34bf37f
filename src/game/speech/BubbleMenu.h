#pragma once
#include "Bubble.h"
#include "game/scene/Screen.h"

// What can be done with the words of a message: they are translated, shown as they were sent again, or copied. One is
// open at a time, and goes with its message. The screen's layout has its pattern, `<translation/>`.
class BubbleMenu {
public:
    explicit BubbleMenu(const Screen& screen) : screen(screen) {}

    void setTranslate(Bubble& bubble);  // opens it there, or closes it if it is there already
    void close();

private:
    bool isAt(Bubble& bubble) const;
    void draw(Bubble& bubble) const;
    void translate(Bubble& bubble);

    const Screen& screen;
    std::weak_ptr<Widget> menu;
};
