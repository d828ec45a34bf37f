#pragma once
#include "Screen.h"

// A layer of the room screen, such as the map or the inside of a city.
class LayerBase : public Screen {
public:
    using Screen::Screen;
    void hide() { view->hide(); }
    void show() { view->show(); }
};
