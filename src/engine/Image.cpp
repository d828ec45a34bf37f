#include "Image.h"

#include <array>

#include "Canvas.h"

Image::Image(const std::string& picture) {
    setAnchor({.5, .5});
    setPicture(picture);
}

void Image::setPicture(const std::string& name) {
    if (name == shownName) return;
    shownName = name;
    change(shown, name.empty() ? Picture{} : Picture::load(name));
    if (!stretched && shown) Widget::setSize(shown.size());
}

void Image::setSize(Size size) {
    stretched = true;
    Widget::setSize(size);
}

void Image::draw(Canvas& canvas, const Transform& own, Color color) const {
    if (!shown) return;
    const auto natural = shown.size();
    const Rect cut = part.value_or(Rect{0, 0, natural.width, natural.height});
    const auto put = [&](const Rect& to, const Rect& from) {
        canvas.draw(shown, own, to, color,
                    {from.x / natural.width, from.y / natural.height, from.width / natural.width,
                     from.height / natural.height});
    };
    if (kept == Slices{}) return put(box(), cut);

    // Columns from the left, rows from the top; the middle ones stretch.
    const std::array<float, 4> fromX{cut.x, cut.x + kept.left, cut.right() - kept.right, cut.right()};
    const std::array<float, 4> fromY{cut.y, cut.y + kept.top, cut.top() - kept.bottom, cut.top()};
    const std::array<float, 4> toX{0, kept.left, width() - kept.right, width()};
    const std::array<float, 4> toY{height(), height() - kept.top, kept.bottom, 0};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rect to{toX[column], toY[row + 1], toX[column + 1] - toX[column], toY[row] - toY[row + 1]};
            if (to.width > 0 && to.height > 0)
                put(to, {fromX[column], fromY[row], fromX[column + 1] - fromX[column], fromY[row + 1] - fromY[row]});
        }
}
