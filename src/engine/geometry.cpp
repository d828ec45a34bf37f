#include "geometry.h"

#include <algorithm>
#include <numbers>

Rect overlap(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.f, std::min(a.right(), b.right()) - x), std::max(0.f, std::min(a.top(), b.top()) - y)};
}

Color Color::operator*(Color o) const {
    if (o == Color{}) return *this;
    const auto part = [](int one, int two) { return uint8_t((one * two + 127) / 255); };
    return {part(r, o.r), part(g, o.g), part(b, o.b), part(a, o.a)};
}

Transform Transform::placed(Vec at, float clockwise, Vec scale) {
    if (clockwise == 0) return {scale.x, 0, 0, scale.y, at.x, at.y};
    const float angle = -clockwise * std::numbers::pi_v<float> / 180, cos = std::cos(angle), sin = std::sin(angle);
    return {cos * scale.x, sin * scale.x, -sin * scale.y, cos * scale.y, at.x, at.y};
}

Transform Transform::operator*(const Transform& in) const {
    return {a * in.a + c * in.b, b * in.a + d * in.b,     a * in.c + c * in.d,
            b * in.c + d * in.d, a * in.x + c * in.y + x, b * in.x + d * in.y + y};
}

Transform Transform::inverse() const {
    const float area = a * d - b * c;
    if (area == 0) return {0, 0, 0, 0, 0, 0};
    return {d / area, -b / area, -c / area, a / area, (c * y - d * x) / area, (b * x - a * y) / area};
}

Rect Transform::bounds(const Rect& of) const {
    const Vec corners[] = {*this * Vec{of.x, of.y}, *this * Vec{of.right(), of.y}, *this * Vec{of.x, of.top()},
                           *this * Vec{of.right(), of.top()}};
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, bottom, right - left, top - bottom};
}
