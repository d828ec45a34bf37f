#pragma once
#include "Screen.h"

// A screen that fills the game area. Its layout is built each time it is shown. A view has an `onShow` of its
// own that takes what it is shown with.
class View : public Screen {
public:
    virtual void onCreate() = 0;
    virtual void onClose();

protected:
    void build(const std::string& file) { loadLayout(file, false); }

    // For an answer that is awaited: it does nothing if another view is up by then, or this one anew.
    template <class Function>
    auto whileShown(Function function) const {
        return [function = std::move(function), layout = std::weak_ptr(view)](const auto&... values) {
            if (!layout.expired()) function(values...);
        };
    }
};
