#pragma once
#include <array>

#include "Node.h"

// Rectangles and lines, drawn in the order they are added.
class Shapes : public Cloned<Shapes, Node> {
public:
    void fill(const Rect& area, Color color);
    void outline(const Rect& area, Color color, float thickness = 1);
    void segment(Vec from, Vec to, Color color, float radius = 1);  // the radius is half its thickness
    void clear();

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    struct Shape {
        std::array<Vec, 4> corners;
        Color color;
    };
    std::vector<Shape> shapes;
};
