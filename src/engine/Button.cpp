#include "Button.h"

Button::Button(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    setTouchable(true);
    setPictures(normal, pressed, disabled);
}

void Button::setPictures(const std::string& atRest, const std::string& whenPressed, const std::string& whenDisabled) {
    normal = atRest;
    pressedPicture = whenPressed;
    disabledPicture = whenDisabled;
    showState();
}

void Button::setBright(bool bright) {
    change(lit, bright);
    showState();
}

void Button::setEnabled(bool enabled) {
    setTouchable(enabled);
    setBright(enabled);
}

void Button::showState() {
    const auto& own = !lit ? disabledPicture : pressed ? pressedPicture : normal;
    setPicture(own.empty() ? normal : own);
}

void Button::touch(Touch phase, Finger& finger) {
    const bool down = phase == Touch::began || phase == Touch::moved;
    change(pressed, down && !finger.scrolls && covers(fromScene(finger.point)));
    showState();
    Image::touch(phase, finger);
}

void Button::draw(Canvas& canvas, const Transform& own, Color color) const {
    const Color dimmed{130, 130, 130, 255}, darker{200, 200, 200, 255};
    if (!lit && disabledPicture.empty())
        color = color * dimmed;
    else if (pressed && pressedPicture.empty())
        color = color * darker;
    Image::draw(canvas, own, color);
    title.visit(canvas, own * Transform{1, 0, 0, 1, width() / 2, height() / 2}, color);
}
