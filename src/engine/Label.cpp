#include "Label.h"

#include <algorithm>
#include <cmath>

#include "Canvas.h"

namespace {
constexpr size_t linesToAPicture = 16;
constexpr int calm = 6;  // frames after which a text rests: a finger that scrolls slowly pauses between them

float share(Align align) { return align == Align::start ? 0 : align == Align::middle ? .5f : 1; }

// Moves a text that would begin between two pixels to the nearer one, as its letters would blur.
Transform toWholePixels(Transform own, Vec corner) {
    const auto off = [](float at) { return std::round(at * Canvas::sharpness()) / Canvas::sharpness() - at; };
    const bool isOnlyMoved = own.a == 1 && own.b == 0 && own.c == 0 && own.d == 1;
    if (isOnlyMoved) own.x += off(own.x + corner.x), own.y += off(own.y + corner.y);
    return own;
}
}  // namespace

Label::Label(const std::string& text, float size, Color color) : content(text), fontSize(size) {
    look.color = color;
    setAnchor({.5, .5});
    layOut();
}

void Label::setText(const std::string& text) {
    if (text == content) return;
    content = text;
    layOut();
}

void Label::setFontSize(float size) {
    if (size == fontSize) return;
    fontSize = size;
    layOut();
}

void Label::setFit(float widest) {
    if (widest == fit) return;
    fit = widest;
    layOut();
}

void Label::setFace(Face face) {
    if (face == look.face) return;
    look.face = face;
    layOut();
}

void Label::setTextColor(Color color) {
    change(look.color, color);
    drawn.clear();
}

void Label::setOutline(float width, Color color) {
    change(look.outline, width);
    change(look.outlineColor, color);
    drawn.clear();
}

void Label::setShadow(Vec offset, Color color) {
    change(look.shadow, offset);
    change(look.shadowColor, color);
    drawn.clear();
}

void Label::setSize(Size box) {
    if (box == wanted) return;
    const bool wraps = box.width != wanted.width;
    wanted = box;
    if (wraps) return layOut();
    Widget::setSize({width(), box.height > 0 ? box.height : textSize.height});
}

void Label::setAlign(Align nextAcross, Align nextDown) {
    change(across, nextAcross);
    change(down, nextDown);
    drawn.clear();
}

Size Label::oneLineSize() const {
    return {Text::width(content, look.size, look.face), Text::lineHeight(look.size, look.face)};
}

float Label::lastLineWidth() const { return Text::width(lines.back(), look.size, look.face); }

void Label::layOut() {
    look.size = fontSize;
    if (const float all = fit > 0 ? oneLineSize().width : 0; all > fit) look.size = std::floor(fontSize * fit / all);
    lines = Text::lines(content, look.size, wanted.width, look.face);
    textSize = {0, Text::lineHeight(look.size, look.face) * float(lines.size())};
    for (const auto& line : lines) textSize.width = std::max(textSize.width, Text::width(line, look.size, look.face));
    Widget::setSize(
        {wanted.width > 0 ? wanted.width : textSize.width, wanted.height > 0 ? wanted.height : textSize.height});
    drawn.clear();
    changed = true;
}

void Label::draw(Canvas& canvas, const Transform& own, Color color) const {
    if (content.empty()) return;
    const float edge = Text::margin(look), lineHeight = textSize.height / float(lines.size());
    const float bottom = (height() - textSize.height) * (1 - share(down));
    const auto seen = [&](float from, float high) {
        return canvas.shows(own.bounds({(width() - textSize.width) * share(across) - edge, from - edge,
                                        textSize.width + 2 * edge, high + 2 * edge}));
    };
    if (!seen(bottom, textSize.height)) return drawn.clear();
    if (drawnSharpness != Canvas::sharpness()) drawn.clear();
    drawnSharpness = Canvas::sharpness();

    // One that moves would tremble on its ground if it kept to whole pixels.
    const Vec place{own.x, own.y};
    stood = drawn.empty() ? calm : place == drawnAt ? std::min(stood + 1, calm) : 0;
    drawnAt = place;
    const bool rests = stood == calm;
    if (!rests) changed = true;

    drawn.resize((lines.size() + linesToAPicture - 1) / linesToAPicture);
    float top = bottom + textSize.height;
    for (size_t i = 0; i < drawn.size(); ++i) {
        const auto rest = std::span(lines).subspan(i * linesToAPicture);
        const auto shown = rest.first(std::min(rest.size(), linesToAPicture));
        const float high = lineHeight * float(shown.size());
        top -= high;
        if (!seen(top, high)) {
            drawn[i] = {};
            continue;
        }
        if (!drawn[i]) drawn[i] = Text::draw(shown, look, across);
        const auto size = drawn[i].size();
        const float beyond = (size.height - high) / 2;
        const float left = (width() - size.width) * share(across) + beyond * (2 * share(across) - 1);
        const Vec corner{left, top - beyond};
        canvas.draw(drawn[i], rests ? toWholePixels(own, corner) : own, {corner.x, corner.y, size.width, size.height},
                    color);
    }
}
