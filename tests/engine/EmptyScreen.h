#pragma once
#include <SDL2/SDL.h>

#include "engine/Canvas.h"
#include "engine/Panel.h"
#include "engine/Stage.h"
#include "engine/Timers.h"
#include "engine/Touches.h"
#include "tests/Robot.h"

// An empty screen of 1334 by 750, and somebody in front of it.
class EmptyScreen : public Robot {
public:
    EmptyScreen() {
        Touches::forget();
        Stage::show(make<Node>());
    }
    ~EmptyScreen() { Timers::stopAll(); }  // before what they know is gone

    template <class Kind>
    Kind& put(const std::string& name, Ref<Kind> widget, Vec at = {}) {
        widget->setName(name);
        widget->setPosition(at);
        return Stage::scene().add(widget);
    }

    // An area that takes touches, and whether they end there.
    Panel& area(const std::string& name, const Rect& place, bool swallows = true) {
        auto& panel = put(name, make<Panel>(Size{place.width, place.height}), {place.x, place.y});
        panel.setTouchable(true);
        panel.setSwallows(swallows);
        return panel;
    }

    // What can be seen there, row by row from the top.
    std::vector<Color> pixels(const Rect& area) const {
        Canvas canvas;
        Stage::scene().visit(canvas, {}, {});
        canvas.paint();
        const SDL_Rect part{int(area.x), int(Stage::design().height - area.top()), int(area.width), int(area.height)};
        std::vector<Color> seen(size_t(part.w) * size_t(part.h));
        SDL_RenderReadPixels(Canvas::device(), &part, SDL_PIXELFORMAT_RGBA32, seen.data(), part.w * 4);
        return seen;
    }
    Color colorAt(Vec point) const { return pixels({point.x, point.y, 1, 1}).front(); }
};
