#include "TextField.h"

#include <SDL2/SDL.h>

#include <algorithm>

#include "Canvas.h"
#include "Stage.h"
#include "utf8.h"

namespace {
constexpr float caretSpace = 3;

// Tells the system where the field is, so that neither its candidate list nor a phone's keyboard covers it.
void keepClear(const Rect& field) {
    static SDL_Rect told;
    const Vec corner = Stage::fromWindow({0, 0}), opposite = Stage::fromWindow({1, 1});
    const auto window = Stage::windowSize();
    const float scale = window.width / (opposite.x - corner.x);
    const SDL_Rect area{int((field.x - corner.x) * scale), int((corner.y - field.top()) * scale),
                        int(field.width * scale), int(field.height * scale)};
    if (SDL_RectEquals(&area, &told)) return;
    told = area;
    SDL_SetTextInputRect(&area);
}
}  // namespace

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
    surplus = 0;
    refresh();
}

void TextField::setPlaceholder(const std::string& text, Color color) {
    placeholder = text;
    paleInk = color;
    refresh();
}

void TextField::setFontSize(float size) {
    shown.setFontSize(size);
    refresh();
}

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
    refresh();
}

void TextField::startTyping() {
    if (focused()) return SDL_StartTextInput();  // the player may have closed the keyboard of his phone
    if (focus && focus->composing.empty())
        std::exchange(focus, nullptr)->refresh();  // stopping would drop a letter that was typed right after Tab
    else
        stopTyping();
    focus = this;
    keepClear(toScene().bounds(box()));
    SDL_StartTextInput();
    startMoving();
    refresh();
}

// Text that the input method hasn't confirmed yet is kept, such as the last syllable in Korean.
void TextField::stopTyping() {
    if (!focus) return;
    auto* left = std::exchange(focus, nullptr);
    SDL_StopTextInput();
    if (left->composing.empty())
        left->refresh();
    else
        left->insert(std::string(left->composing));
}

// Pasted text may have line breaks, which a field doesn't allow.
void TextField::insert(const std::string& text) {
    composing.clear();
    auto line = text;
    std::ranges::replace_if(
        line, [](unsigned char c) { return c < ' '; }, ' ');
    auto room = longest ? longest - int(utf8::characters(typed).size()) : int(line.size());
    for (std::string_view rest = line; !rest.empty();)
        if (const auto character = utf8::take(rest); room-- > 0)
            typed += character;
        else
            ++surplus;
    refresh();
    edited(Edit::insert);
}

// The keyboard of a phone types a word while it is still composed, and erases all of it for the finished one, also what
// had no room here.
void TextField::removeLast() {
    const bool replaces = SDL_HasEvent(SDL_TEXTINPUT);
    if (!replaces) surplus = 0;
    if (surplus > 0) {
        --surplus;
        return;
    }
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

// A field that is high enough has several lines.
static bool hasLines(const Widget& field, const Label& shown) {
    return field.height() >= 2 * Text::lineHeight(shown.style().size);
}

void TextField::refresh() {
    shown.setSize(hasLines(*this, shown) ? Size{width() - caretSpace, 0} : Size{0, height()});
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
    if (focused()) keepClear(toScene().bounds(box()));
    change(caret, focused() && blink < .5f);
}

// A text that is too long shows its end while the player types, and its beginning afterwards.
void TextField::draw(Canvas& canvas, const Transform& own, Color color) const {
    const bool lines = hasLines(*this, shown);
    const Size text = shown.drawnSize();
    const Size spare{width() - text.width - caretSpace, height() - text.height};
    const float free = align == Align::start ? 0 : align == Align::middle ? spare.width / 2 : spare.width;
    const float x = spare.width > 0 ? free : focused() && !lines ? spare.width : 0;
    const float y = lines && (spare.height > 0 || !focused()) ? spare.height : 0;

    canvas.clip(own.bounds(box()));
    shown.visit(canvas, own * Transform::placed({x, y}, 0, {1, 1}), color);
    if (caret) {
        const float lineHeight = lines ? Text::lineHeight(shown.style().size) : text.height;
        const float left = x + (lines ? shown.lastLineWidth() : text.width) + 1;
        const float low = lines ? y : spare.height / 2, top = low + lineHeight;
        canvas.fill(own, {{{left, top}, {left + 2, top}, {left + 2, low}, {left, low}}}, color * ink);
    }
    canvas.unclip();
}
