#pragma once
#include "game/scene/View.h"

// The splash that the law asks for in some places: shown for a moment, then it leads on.
class ViewCopyRight : public View {
public:
    ViewCopyRight() : View("ViewCopyRight.csb") {}
    void onShow(std::function<void()> next) {
        auto& picture = ui["img_copyright"];
        picture.show();
        picture.run(act::sequence(act::delay(.7f), act::fadeOut(.5f), act::call(std::move(next))));
    }
};
