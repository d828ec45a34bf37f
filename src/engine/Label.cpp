#include "Label.h"

#include <algorithm>

#include "Canvas.h"

Label::Label(const std::string& text, float fontSize, Color color) : content(text) {
    look.size = fontSize;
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
    if (size == look.size) return;
    look.size = size;
    layOut();
}

void Label::setFace(Face face) {
    if (face == look.face) return;
    look.face = face;
    layOut();
}

void Label::setTextColor(Color color) {
    change(look.color, color);
    drawn = {};
}

void Label::setOutline(float width, Color color) {
    change(look.outline, width);
    change(look.outlineColor, color);
    drawn = {};
}

void Label::setShadow(Vec offset, Color color) {
    change(look.shadow, offset);
    change(look.shadowColor, color);
    drawn = {};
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
    drawn = {};
}

Size Label::oneLineSize() const {
    return {Text::width(content, look.size, look.face), Text::lineHeight(look.size, look.face)};
}

void Label::layOut() {
    lines = Text::lines(content, look.size, wanted.width, look.face);
    textSize = {0, Text::lineHeight(look.size, look.face) * float(lines.size())};
    for (const auto& line : lines) textSize.width = std::max(textSize.width, Text::width(line, look.size, look.face));
    Widget::setSize(
        {wanted.width > 0 ? wanted.width : textSize.width, wanted.height > 0 ? wanted.height : textSize.height});
    drawn = {};
    changed = true;
}

void Label::draw(Canvas& canvas, const Transform& own, Color color) const {
    if (content.empty()) return;
    if (!drawn || drawnSharpness != Canvas::sharpness()) drawn = Text::draw(lines, look, across);
    drawnSharpness = Canvas::sharpness();

    const auto share = [](Align align) { return align == Align::start ? 0.f : align == Align::middle ? .5f : 1.f; };
    const float edge = Text::margin(look);
    const auto size = drawn.size();
    canvas.draw(drawn, own,
                {(width() - textSize.width) * share(across) - edge,
                 (height() - textSize.height) * (1 - share(down)) - edge, size.width, size.height},
                color);
}
