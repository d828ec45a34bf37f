#include "Slider.h"

#include <algorithm>

Slider::Slider(const std::string& bar, const std::string& picture) : Cloned(bar), knob(picture) { setTouchable(true); }

void Slider::setPercent(float percent) { change(value, std::clamp(percent, 0.f, 100.f)); }

void Slider::touch(Touch phase, Finger& finger) {
    if (phase == Touch::began || phase == Touch::moved) {
        const float before = value;
        setPercent(fromScene(finger.point).x / width() * 100);
        if (value != before) changedBy(value);
    }
    Image::touch(phase, finger);
}

void Slider::draw(Canvas& canvas, const Transform& own, Color color) const {
    Image::draw(canvas, own, color);
    knob.visit(canvas, own * Transform{1, 0, 0, 1, width() * value / 100, height() / 2}, color);
}
