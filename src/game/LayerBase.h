#pragma once
#include "Screen.h"

// A layer of the room screen, such as the map or the inside of a city.
class LayerBase : public Screen {
public:
    virtual void UnOrHideNodeCity(bool) {}  // its cities hide while a dialog covers them
    virtual void showClouds(bool) {}

    void hide() { view->hide(); }
    void show() { view->show(); }
};
