#include "Canvas.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace {
SDL_Renderer* renderer = nullptr;
float perUnit = 1;

Size output() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    return {float(width), float(height)};
}
}  // namespace

SDL_Renderer* Canvas::device() { return renderer; }
void Canvas::setDevice(SDL_Renderer* device) { renderer = device; }
float Canvas::sharpness() { return perUnit; }
void Canvas::setSharpness(float pixelsPerUnit) { perUnit = pixelsPerUnit; }

Canvas::Canvas() {
    const auto pixels = output();
    toPixels = {perUnit, 0, 0, -perUnit, 0, pixels.height};
    clips.push_back({0, 0, pixels.width / perUnit, pixels.height / perUnit});
    SDL_RenderSetClipRect(renderer, nullptr);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
}

Canvas::~Canvas() { flush(); }

void Canvas::draw(const Picture& picture, const Transform& place, const Rect& to, Color color, const Rect& part) {
    if (picture)
        quad(picture, place, {{{to.x, to.top()}, {to.right(), to.top()}, {to.right(), to.y}, {to.x, to.y}}}, color,
             part);
}

void Canvas::fill(const Transform& place, const std::array<Vec, 4>& corners, Color color) {
    quad(Picture::white(), place, corners, color, {.5, .5, 0, 0});
}

void Canvas::quad(const Picture& picture, const Transform& place, const std::array<Vec, 4>& corners, Color color,
                  const Rect& part) {
    if (color.a == 0) return;
    std::array<Vec, 4> at;
    for (int i = 0; i < 4; ++i) at[i] = place * corners[i];
    const auto [left, right] = std::minmax({at[0].x, at[1].x, at[2].x, at[3].x});
    const auto [bottom, top] = std::minmax({at[0].y, at[1].y, at[2].y, at[3].y});
    if (!shows({left, bottom, right - left, top - bottom})) return;

    const auto& pixels = *picture.pixels;
    if (pixels.texture.get() != texture) flush();
    texture = pixels.texture.get();

    const float u = pixels.area.x + part.x * pixels.area.width, v = pixels.area.y + part.y * pixels.area.height;
    const float w = part.width * pixels.area.width, h = part.height * pixels.area.height;
    const SDL_FPoint from[] = {{u, v}, {u + w, v}, {u + w, v + h}, {u, v + h}};
    const SDL_Color tint{color.r, color.g, color.b, color.a};
    const int first = int(vertices.size());
    for (int i = 0; i < 4; ++i) {
        const Vec pixel = toPixels * at[i];
        vertices.push_back({{pixel.x, pixel.y}, tint, from[i]});
    }
    for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
}

void Canvas::flush() {
    if (!indices.empty())
        SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), indices.data(),
                           int(indices.size()));
    vertices.clear();
    indices.clear();
}

void Canvas::clip(const Rect& area) {
    flush();
    clips.push_back(overlap(clips.back(), area));
    applyClip();
}

void Canvas::unclip() {
    flush();
    clips.pop_back();
    applyClip();
}

void Canvas::applyClip() {
    const auto& area = clips.back();
    const Vec from = toPixels * Vec{area.x, area.top()}, to = toPixels * Vec{area.right(), area.y};
    const int x = int(std::lround(from.x)), y = int(std::lround(from.y));
    const SDL_Rect pixels{x, y, int(std::lround(to.x)) - x, int(std::lround(to.y)) - y};
    SDL_RenderSetClipRect(renderer, clips.size() > 1 ? &pixels : nullptr);
}
