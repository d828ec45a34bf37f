#include "CheckBox.h"

CheckBox::CheckBox(const std::string& box, const std::string& picture) : Cloned(box), tick(picture) {
    setTouchable(true);
}

void CheckBox::activate() {
    setTicked(!on);
    changedBy(on);
}

void CheckBox::draw(Canvas& canvas, const Transform& own, Color color) const {
    Image::draw(canvas, own, color);
    if (on) tick.visit(canvas, own * Transform{1, 0, 0, 1, width() / 2, height() / 2}, color);
}
