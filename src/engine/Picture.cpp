#include "Picture.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "Canvas.h"
#include "Files.h"
#include "PictureFile.h"
#include "guard.h"

namespace {
using Texture = std::shared_ptr<SDL_Texture>;

// Small pictures stand side by side on shared sheets, so that a screen goes to the card in few calls.
constexpr int sheetSide = 1024, largestShared = 256;

struct Sheet {
    Texture texture;
    int x = 0, y = 0, rowHeight = 0;

    bool place(int width, int height, SDL_Rect& at) {
        if (x + width > sheetSide) x = 0, y += rowHeight, rowHeight = 0;
        if (y + height > sheetSide) return false;
        at = {x, y, width, height};
        x += width;
        rowHeight = std::max(rowHeight, height);
        return true;
    }
};
std::vector<Sheet> sheets;
std::unordered_map<std::string, Picture> loaded;

Texture makeTexture(int width, int height) {
    auto* made = SDL_CreateTexture(Canvas::device(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!made) throw std::runtime_error(SDL_GetError());
    SDL_SetTextureBlendMode(made, SDL_BLENDMODE_BLEND);
    return {made, [](SDL_Texture* texture) {
                if (Canvas::device()) SDL_DestroyTexture(texture);
            }};
}

// Its border pixels stand around it once more: smoothing reads across the edge.
Surface withBorder(SDL_Surface* picture) {
    auto wide = own(SDL_CreateRGBSurfaceWithFormat(0, picture->w + 2, picture->h + 2, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_SetSurfaceBlendMode(picture, SDL_BLENDMODE_NONE);
    for (const auto& [x, y] : {std::pair{0, 1}, {2, 1}, {1, 0}, {1, 2}, {1, 1}}) {
        SDL_Rect at{x, y, picture->w, picture->h};
        SDL_BlitSurface(picture, nullptr, wide.get(), &at);
    }
    return wide;
}

std::pair<Texture, SDL_Rect> shareSheet(SDL_Surface* picture) {
    const auto wide = withBorder(picture);
    SDL_Rect at;
    if (sheets.empty() || !sheets.back().place(wide->w, wide->h, at)) {
        sheets.push_back({makeTexture(sheetSide, sheetSide)});
        sheets.back().place(wide->w, wide->h, at);
    }
    SDL_UpdateTexture(sheets.back().texture.get(), &at, wide->pixels, wide->pitch);
    return {sheets.back().texture, {at.x + 1, at.y + 1, picture->w, picture->h}};
}

std::pair<Texture, SDL_Rect> ownTexture(SDL_Surface* picture) {
    auto texture = makeTexture(picture->w, picture->h);
    SDL_UpdateTexture(texture.get(), nullptr, picture->pixels, picture->pitch);
    return {texture, {0, 0, picture->w, picture->h}};
}

Rect shareOf(SDL_Texture* texture, const SDL_Rect& at) {
    int width = 0, height = 0;
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    const float w = width, h = height;
    return {at.x / w, at.y / h, at.w / w, at.h / h};
}

Surface chequered() {
    auto square = own(SDL_CreateRGBSurfaceWithFormat(0, 32, 32, 32, SDL_PIXELFORMAT_RGBA32));
    for (int i = 0; i < 16; ++i) {
        const SDL_Rect cell{i % 4 * 8, i / 4 * 8, 8, 8};
        const bool dark = (i + i / 4) % 2;
        SDL_FillRect(square.get(), &cell, SDL_MapRGBA(square->format, dark ? 40 : 230, 30, dark ? 40 : 200, 255));
    }
    return square;
}

PictureFile read(const std::string& name) {
    const auto content = Files::read(name.find('/') == std::string::npos ? "sheet/" + name : name);
    auto file = content ? readPicture(*content) : PictureFile{};
    if (file.pixels) return file;
    logLine((content ? "broken picture " : "no picture ") + name);
    return {chequered(), {32, 32}};
}
}  // namespace

Picture Picture::load(const std::string& name) {
    auto& picture = loaded[name];
    if (picture) return picture;
    const auto [pixels, size] = read(name);
    const bool small = pixels->w <= largestShared && pixels->h <= largestShared;
    const auto [texture, at] = small ? shareSheet(pixels.get()) : ownTexture(pixels.get());
    picture.pixels = std::make_shared<Pixels>(Pixels{texture, shareOf(texture.get(), at), size});
    return picture;
}

Picture Picture::from(SDL_Surface* surface, float pixelsPerUnit) {
    const auto pixels = own(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
    const auto [texture, at] = ownTexture(pixels.get());
    Picture picture;
    picture.pixels =
        std::make_shared<Pixels>(Pixels{texture, {0, 0, 1, 1}, Size{float(at.w), float(at.h)} * (1 / pixelsPerUnit)});
    return picture;
}

Picture Picture::white() {
    auto& picture = loaded["white"];
    if (picture) return picture;
    const auto pixels = own(SDL_CreateRGBSurfaceWithFormat(0, 4, 4, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_FillRect(pixels.get(), nullptr, SDL_MapRGBA(pixels->format, 255, 255, 255, 255));
    const auto [texture, at] = shareSheet(pixels.get());
    picture.pixels = std::make_shared<Pixels>(Pixels{texture, shareOf(texture.get(), at), {4, 4}});
    return picture;
}

void Picture::purge() {
    std::erase_if(loaded, [](const auto& entry) { return entry.second.pixels.use_count() == 1; });
    // A sheet keeps the places of what has gone; once nothing on it is shown, it goes as a whole.
    std::erase_if(sheets, [](const Sheet& sheet) { return sheet.texture.use_count() == 1; });
}
