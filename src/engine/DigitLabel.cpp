#include "DigitLabel.h"

#include "Canvas.h"

DigitLabel::DigitLabel(const std::string& picture, const std::string& digits) : written(digits) {
    setAnchor({.5, .5});
    if (!picture.empty()) setStrip(picture);
}

void DigitLabel::setDigits(const std::string& digits) {
    change(written, digits);
    setSize({strip.size().width / 10 * float(written.size()), strip.size().height});
}

void DigitLabel::setStrip(const std::string& picture) {
    change(strip, Picture::load(picture));
    setDigits(written);
}

void DigitLabel::draw(Canvas& canvas, const Transform& own, Color color) const {
    const float wide = strip.size().width / 10;
    for (size_t i = 0; i < written.size(); ++i)
        if (written[i] >= '0' && written[i] <= '9')
            canvas.draw(strip, own, {wide * float(i), 0, wide, height()}, color,
                        {float(written[i] - '0') / 10, 0, .1f, 1});
}
