#pragma once
#include "Screen.h"

// A screen that fills the game area. Its layout is built each time it is shown. A view has an `onShow` of its own that
// takes what it is shown with.
class View : public Screen {
public:
    using Screen::Screen;
    virtual void onClose() { removeLayout(); }
};
