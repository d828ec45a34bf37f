#pragma once
#include "Screen.h"

// A layer of the room screen, such as the map or the inside of a city.
class LayerBase : public Screen {
public:
    using Screen::Screen;
    void create(Node& place) {  // anew, and as large as the place
        removeLayout();
        loadLayout();
        place.add(view);
        view->setSize(place.size());
        view->layOut();
        onCreate();
    }
    void hide() { view->hide(); }
    void show() { view->show(); }
};
