#include "LoadingBar.h"

#include <algorithm>

#include "Canvas.h"

void LoadingBar::setPercent(float percent) { change(filled, std::clamp(percent, 0.f, 100.f)); }

void LoadingBar::draw(Canvas& canvas, const Transform& own, Color color) const {
    if (filled <= 0) return;
    if (filled >= 100) return Image::draw(canvas, own, color);
    canvas.clip(own.bounds({0, 0, width() * filled / 100, height()}));
    Image::draw(canvas, own, color);
    canvas.unclip();
}
