#pragma once
#include "Screen.h"
#include "core/values.h"

// A layer of the room screen, such as the map or the inside of a city.
class LayerBase : public Screen {
public:
    virtual void UnOrHideNodeCity(bool) {}  // its cities hide while a dialog covers them
    virtual void showClouds(bool) {}
    virtual void onPush(const std::string& /*push*/, const Json& /*data*/) {}  // news of the server, by the push's name

    void hide() { view->hide(); }
    void show() { view->show(); }
};
