#pragma once
#include "Screen.h"

// A screen that fills the game area. Its layout is built each time it is shown. A view has an `onShow` of its
// own that takes what it is shown with.
class View : public Screen {
public:
    virtual void onCreate() = 0;
    virtual void onClose() { removeLayout(); }

protected:
    void build(const std::string& file) { loadLayout(file, false); }
};
