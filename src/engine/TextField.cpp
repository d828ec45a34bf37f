#include "TextField.h"

#include <SDL2/SDL.h>

#include "Canvas.h"
#include "Stage.h"
#include "utf8.h"

TextField* TextField::focus = nullptr;

TextField::TextField() {
    setTouchable(true);
    setAnchor({.5, .5});
    shown.setAnchor({0, 0});
    refresh();
}

TextField::~TextField() {
    if (!focused()) return;
    focus = nullptr;
    SDL_StopTextInput();
}

void TextField::setText(const std::string& text) {
    typed = text;
    refresh();
}

void TextField::setPlaceholder(const std::string& text, Color color) {
    placeholder = text;
    paleInk = color;
    refresh();
}

void TextField::setFontSize(float size) { shown.setFontSize(size); }

void TextField::setTextColor(Color color) {
    ink = color;
    refresh();
}

void TextField::setAlign(Align next) {
    align = next;
    changed = true;
}

void TextField::setSecret(bool next) {
    secret = next;
    refresh();
}

void TextField::setSize(Size size) {
    Widget::setSize(size);
    shown.setSize({0, size.height});
}

void TextField::startTyping() {
    if (focused()) return;
    stopTyping();
    focus = this;
    // The list of candidate characters, or the keyboard of a phone, keeps clear of the field.
    const auto place = toScene().bounds(box());
    const float scale = Stage::windowSize().width / Stage::design().width;
    const SDL_Rect area{int(place.x * scale), int((Stage::design().height - place.top()) * scale),
                        int(place.width * scale), int(place.height * scale)};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
    startMoving();
    refresh();
}

void TextField::stopTyping() {
    if (!focus) return;
    auto* left = std::exchange(focus, nullptr);
    SDL_StopTextInput();
    left->composing.clear();
    left->refresh();
}

void TextField::insert(const std::string& text) {
    composing.clear();
    auto room = longest ? longest - int(utf8::characters(typed).size()) : int(text.size());
    for (std::string_view rest = text; !rest.empty() && room-- > 0;) typed += utf8::take(rest);
    refresh();
    edited(Edit::insert);
}

void TextField::removeLast() {
    if (typed.empty()) return;
    typed.resize(typed.size() - utf8::characters(typed).back().size());
    refresh();
    edited(Edit::remove);
}

void TextField::compose(const std::string& unfinished) {
    composing = unfinished;
    refresh();
}

void TextField::touch(Touch phase, Finger& finger) {
    if (phase == Touch::ended && !finger.scrolls && covers(fromScene(finger.point))) startTyping();
    Widget::touch(phase, finger);
}

void TextField::refresh() {
    const bool empty = typed.empty() && composing.empty();
    std::string text = secret ? "" : typed;
    if (secret)
        for (size_t i = 0; i < utf8::characters(typed).size(); ++i) text += "●";
    shown.setText(empty && !focused() ? placeholder : text + composing);
    shown.setTextColor(empty && !focused() ? paleInk : ink);
    changed = true;
}

void TextField::advance(float elapsed) {
    Widget::advance(elapsed);
    blink = std::fmod(blink + elapsed, 1.f);
    change(caret, focused() && blink < .5f);
}

// Of a text that is too long the player sees the end while he types, and the beginning afterwards.
void TextField::draw(Canvas& canvas, const Transform& own, Color color) const {
    constexpr float caretSpace = 3;
    const Size text = shown.drawnSize();
    const float spare = width() - text.width - caretSpace;
    const float free = align == Align::start ? 0 : align == Align::middle ? spare / 2 : spare;
    const float x = spare > 0 ? free : focused() ? spare : 0;

    canvas.clip(own.bounds(box()));
    shown.visit(canvas, own * Transform::placed({x, 0}, 0, {1, 1}), color);
    if (caret) {
        const float left = x + text.width + 1, y = (height() - text.height) / 2, top = y + text.height;
        canvas.fill(own, {{{left, top}, {left + 2, top}, {left + 2, y}, {left, y}}}, color * ink);
    }
    canvas.unclip();
}
