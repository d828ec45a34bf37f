#include "Panel.h"

#include "Canvas.h"

void Panel::draw(Canvas& canvas, const Transform& own, Color color) const {
    if (background.a)
        canvas.fill(own, {{{0, height()}, {width(), height()}, {width(), 0}, {0, 0}}}, color * background);
}

void Panel::drawChildren(Canvas& canvas, const Transform& own, Color color) const {
    if (!cuts) return Widget::drawChildren(canvas, own, color);
    const auto area = own.bounds(box());
    if (!canvas.shows(area)) return;
    canvas.clip(area);
    Widget::drawChildren(canvas, own, color);
    canvas.unclip();
}
