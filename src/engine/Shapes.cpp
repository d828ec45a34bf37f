#include "Shapes.h"

#include "Canvas.h"

void Shapes::fill(const Rect& area, Color color) {
    shapes.push_back(
        {{{{area.x, area.top()}, {area.right(), area.top()}, {area.right(), area.y}, {area.x, area.y}}}, color});
    changed = true;
}

void Shapes::outline(const Rect& area, Color color, float thick) {
    fill({area.x, area.y, area.width, thick}, color);
    fill({area.x, area.top() - thick, area.width, thick}, color);
    fill({area.x, area.y + thick, thick, area.height - 2 * thick}, color);
    fill({area.right() - thick, area.y + thick, thick, area.height - 2 * thick}, color);
}

void Shapes::segment(Vec from, Vec to, Color color, float radius) {
    const Vec way = to - from;
    if (way == Vec{}) return;
    const Vec side = Vec{-way.y, way.x} * (radius / way.length());
    shapes.push_back({{from + side, to + side, to - side, from - side}, color});
    changed = true;
}

void Shapes::clear() {
    shapes.clear();
    changed = true;
}

void Shapes::draw(Canvas& canvas, const Transform& own, Color color) const {
    for (const auto& shape : shapes) canvas.fill(own, shape.corners, color * shape.color);
}
