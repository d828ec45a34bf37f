#include "Text.h"

#include <algorithm>

#include "Canvas.h"
#include "PictureFile.h"
#include "fonts.h"
#include "wrap.h"

namespace {
Hand handFor(Face face, float size) { return {face, std::max(1, int(std::lround(size * Canvas::sharpness())))}; }

int widthInPixels(const Stretch& stretch, Hand hand) {
    int width = 0;
    TTF_SizeUTF8(fontOf(stretch, hand), stretch.text.c_str(), &width, nullptr);
    return stretch.emoji ? width * hand.pixels / emojiPixels : width;
}

// Each pixel of the small picture is the mean of those it stands for.
Surface shrink(const Surface& large, int width, int height) {
    auto small = own(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
    const auto* from = static_cast<const uint8_t*>(large->pixels);
    auto* to = static_cast<uint8_t*>(small->pixels);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int top = y * large->h / height, bottom = std::max(top + 1, (y + 1) * large->h / height);
            const int left = x * large->w / width, right = std::max(left + 1, (x + 1) * large->w / width);
            int sum[4] = {}, covered = 0;
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u) {
                    const auto* pixel = from + v * large->pitch + u * 4;
                    for (int i = 0; i < 3; ++i) sum[i] += pixel[i] * pixel[3];
                    covered += pixel[3];
                }
            auto* pixel = to + y * small->pitch + x * 4;
            for (int i = 0; i < 3; ++i) pixel[i] = uint8_t(covered ? sum[i] / covered : 0);
            pixel[3] = uint8_t(covered / ((bottom - top) * (right - left)));
        }
    return small;
}

Surface drawStretch(const Stretch& stretch, Hand hand, int outline, Color color) {
    const SDL_Color ink = stretch.emoji ? SDL_Color{255, 255, 255, 255} : SDL_Color{color.r, color.g, color.b, color.a};
    auto drawn = own(TTF_RenderUTF8_Blended(fontOf(stretch, hand, outline), stretch.text.c_str(), ink));
    if (!drawn || !stretch.emoji) return drawn;
    const auto large = own(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));
    const auto small = [&](int pixels) { return std::max(1, pixels * hand.pixels / emojiPixels); };
    return shrink(large, small(large->w), small(large->h));
}

void drawLine(SDL_Surface* on, const std::vector<Stretch>& line, int x, int y, Hand hand, int outline, Color color) {
    for (const auto& stretch : line) {
        const int width = widthInPixels(stretch, hand);
        const auto drawn = drawStretch(stretch, hand, outline, color);
        // All fonts share one baseline.
        const int lower = stretch.emoji ? 0 : TTF_FontAscent(usualFont(hand)) - TTF_FontAscent(fontOf(stretch, hand));
        // Titles are drawn twice, a little apart, so that they are as bold as the captions in pictures.
        const int aside = hand.face == Face::title && isCalligraphy(stretch) ? std::max(1, hand.pixels / 32) : 0;
        for (int i = 0; drawn && !(stretch.emoji && outline) && i <= aside; ++i) {
            SDL_Rect at{x - outline + i, y - outline + lower, 0, 0};
            SDL_BlitSurface(drawn.get(), nullptr, on, &at);
        }
        x += width;
    }
}

// How far its letters reach beyond the line of the usual font, as stacked accents do.
int overhang(const Stretch& stretch, Hand hand) {
    if (stretch.emoji) return 0;
    auto *usual = usualFont(hand), *own = fontOf(stretch, hand);
    return std::max({0, TTF_FontAscent(own) - TTF_FontAscent(usual), TTF_FontDescent(usual) - TTF_FontDescent(own)});
}
}  // namespace

float Text::width(std::string_view line, float size, Face face) {
    const auto hand = handFor(face, size);
    int width = 0;
    for (const auto& stretch : stretchesOf(line, hand)) width += widthInPixels(stretch, hand);
    return width * size / hand.pixels;
}

float Text::lineHeight(float size, Face face) {
    const auto hand = handFor(face, size);
    return TTF_FontLineSkip(usualFont(hand)) * size / hand.pixels;
}

std::vector<std::string> Text::lines(std::string_view text, float size, float width, Face face) {
    const auto measure = [=](std::string_view part) { return Text::width(part, size, face); };
    const auto all = wrap(text, {width, measure});
    return {all.begin(), all.end()};
}

float Text::margin(const TextStyle& style) {
    return std::ceil(std::max({style.outline, std::abs(style.shadow.x), std::abs(style.shadow.y)}));
}

Picture Text::draw(std::span<const std::string> lines, const TextStyle& style, Align align) {
    const auto hand = handFor(style.face, style.size);
    const int skip = TTF_FontLineSkip(usualFont(hand));
    const float perUnit = hand.pixels / style.size;
    const int outline = style.outline > 0 ? std::max(1, int(std::lround(style.outline * perUnit))) : 0;
    std::vector<std::vector<Stretch>> parts;
    std::vector<int> widths;
    int beyond = 0;
    for (const auto& line : lines) {
        parts.push_back(stretchesOf(line, hand));
        widths.push_back(0);
        for (const auto& stretch : parts.back()) {
            widths.back() += widthInPixels(stretch, hand);
            beyond = std::max(beyond, overhang(stretch, hand));
        }
    }
    const int edge = int(std::ceil(margin(style) * perUnit)) + beyond;
    const int widest = *std::max_element(widths.begin(), widths.end());
    auto picture = own(SDL_CreateRGBSurfaceWithFormat(0, std::max(1, widest) + 2 * edge,
                                                      skip * int(lines.size()) + 2 * edge, 32, SDL_PIXELFORMAT_RGBA32));
    // Transparent pixels have the colour of what is drawn first, as its soft edges are mixed with them.
    const bool shadowed = style.shadow != Vec{};
    const Color first = shadowed ? style.shadowColor : outline ? style.outlineColor : style.color;
    SDL_FillRect(picture.get(), nullptr, SDL_MapRGBA(picture->format, first.r, first.g, first.b, 0));

    const auto drawAll = [&](Vec off, int outline, Color color) {
        for (size_t i = 0; i < lines.size(); ++i) {
            const int spare = widest - widths[i];
            const int x = edge + (align == Align::start ? 0 : align == Align::middle ? spare / 2 : spare);
            drawLine(picture.get(), parts[i], x + int(std::lround(off.x * perUnit)),
                     edge + skip * int(i) - int(std::lround(off.y * perUnit)), hand, outline, color);
        }
    };
    if (shadowed) drawAll(style.shadow, outline, style.shadowColor);
    if (outline) drawAll({}, outline, style.outlineColor);
    drawAll({}, 0, style.color);
    return Picture::from(std::move(picture), perUnit);
}
