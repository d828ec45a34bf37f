#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Picture.h"

enum class Face { text, title };  // letters to read, and calligraphy for headings

// What a text looks like. Sizes are in design units.
struct TextStyle {
    Face face = Face::text;
    float size = 24;
    Color color;
    float outline = 0;
    Color outlineColor{32, 22, 8, 255};
    Vec shadow;  // how far the shadow stands off
    Color shadowColor{32, 22, 8, 255};

    bool operator==(const TextStyle&) const = default;
};

enum class Align { start, middle, end };

// Measures texts and turns them into pictures. Characters that a face's font lacks are drawn with another one.
class Text {
public:
    static float width(std::string_view line, float size, Face face = Face::text);
    static float lineHeight(float size, Face face = Face::text);

    // The pieces between which a line may break: words, ideographs with the marks that belong to them.
    static std::vector<std::string_view> pieces(std::string_view text);
    // The lines of a text; 0 breaks only where the text does.
    static std::vector<std::string> lines(std::string_view text, float size, float width = 0, Face face = Face::text);

    // The picture reaches beyond the text by `margin` on all sides, for outline and shadow.
    static Picture draw(std::span<const std::string> lines, const TextStyle& style, Align align);
    static float margin(const TextStyle& style);

    static void closeFonts();
};
