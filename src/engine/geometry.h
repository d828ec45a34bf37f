#pragma once
#include <cmath>
#include <cstdint>

// Places and sizes are in design units: the origin is bottom left, y goes up.
struct Vec {
    float x = 0, y = 0;

    Vec operator+(Vec b) const { return {x + b.x, y + b.y}; }
    Vec operator-(Vec b) const { return {x - b.x, y - b.y}; }
    Vec operator*(float k) const { return {x * k, y * k}; }
    bool operator==(const Vec&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0, height = 0;

    Size operator*(float k) const { return {width * k, height * k}; }
    bool operator==(const Size&) const = default;
    Vec middle() const { return {width / 2, height / 2}; }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;
    float right() const { return x + width; }
    float top() const { return y + height; }
    bool contains(Vec p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    bool meets(const Rect& b) const { return x < b.right() && b.x < right() && y < b.top() && b.y < top(); }
};

Rect overlap(const Rect& a, const Rect& b);

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    bool operator==(const Color&) const = default;
    // This colour tinted with another one.
    Color operator*(Color b) const;
};

// Maps a node's own coordinates to those of its parent, or of the scene.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    static Transform placed(Vec at, float clockwise, Vec scale);  // the turn in degrees
    Vec operator*(Vec p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    Transform operator*(const Transform& inner) const;
    Transform inverse() const;
    // The bounding box of a transformed rectangle.
    Rect bounds(const Rect& of) const;
};
