#include "Picture.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "Canvas.h"
#include "Files.h"
#include "PictureFile.h"
#include "Shelves.h"
#include "guard.h"

namespace {
using Texture = std::shared_ptr<SDL_Texture>;

// Small pictures stand side by side on shared sheets, so that a screen goes to the card in few calls. A place is free
// again once nobody shows what stands there.
constexpr int sheetSide = 1024, largestShared = 256 * 256;

struct Sheet {
    Texture texture;
    Shelves shelves{sheetSide};
};
std::vector<std::shared_ptr<Sheet>> sheets;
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
    std::shared_ptr<Sheet> sheet;
    std::optional<Shelves::Place> place;
    for (size_t i = 0; !place; ++i) {
        if (i == sheets.size()) sheets.push_back(std::make_shared<Sheet>(Sheet{makeTexture(sheetSide, sheetSide)}));
        sheet = sheets[i];
        place = sheet->shelves.take(wide->w, wide->h);
    }
    const SDL_Rect at{place->x, place->y, wide->w, wide->h};
    SDL_UpdateTexture(sheet->texture.get(), &at, wide->pixels, wide->pitch);
    return {Texture(sheet->texture.get(), [=](SDL_Texture*) { sheet->shelves.giveBack(*place); }),
            {at.x + 1, at.y + 1, picture->w, picture->h}};
}

// What is larger than the card can hold is cut off.
std::pair<Texture, SDL_Rect> ownTexture(SDL_Surface* picture) {
    SDL_RendererInfo card{};
    SDL_GetRendererInfo(Canvas::device(), &card);
    const auto held = [](int side, int most) { return most ? std::min(side, most) : side; };
    const SDL_Rect at{0, 0, held(picture->w, card.max_texture_width), held(picture->h, card.max_texture_height)};
    auto texture = makeTexture(at.w, at.h);
    SDL_UpdateTexture(texture.get(), &at, picture->pixels, picture->pitch);
    return {texture, at};
}

std::pair<Texture, SDL_Rect> upload(SDL_Surface* picture) {
    const bool small = std::max(picture->w, picture->h) < sheetSide / 2 && picture->w * picture->h <= largestShared;
    return small ? shareSheet(picture) : ownTexture(picture);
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

std::string fileOf(const std::string& name) { return name.find('/') == std::string::npos ? "sheet/" + name : name; }
}  // namespace

bool Picture::onlySizes = false;

Picture Picture::load(const std::string& name) {
    auto& picture = loaded[name];
    if (picture) return picture;
    auto file = Files::read(fileOf(name));
    const auto size = sizeOfPicture(file.value_or(""));
    if (!file) logLine("no picture " + name);
    picture.pixels = std::make_shared<Pixels>(Pixels{.size = size.value_or(Size{32, 32}), .name = name});
    picture.pixels->coming = std::make_shared<PictureReading>(size ? std::move(*file) : "");
    if (!onlySizes) PictureReading::ahead(picture.pixels->coming);
    return picture;
}

void Picture::bring() const {
    if (!pixels->coming || onlySizes) return;
    auto surface = std::exchange(pixels->coming, nullptr)->take();
    if (!surface) {
        logLine("broken picture " + pixels->name);
        surface = chequered();
    }
    const auto [texture, at] = upload(surface.get());
    pixels->texture = texture;
    pixels->area = shareOf(texture.get(), at);
}

Picture Picture::from(SDL_Surface* surface, float pixelsPerUnit) {
    const auto pixels = own(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
    const auto [texture, at] = upload(pixels.get());
    Picture picture;
    picture.pixels = std::make_shared<Pixels>(
        Pixels{texture, shareOf(texture.get(), at), Size{float(at.w), float(at.h)} * (1 / pixelsPerUnit)});
    return picture;
}

Picture Picture::white() {
    auto& picture = loaded["white"];
    if (picture) return picture;
    const auto pixels = own(SDL_CreateRGBSurfaceWithFormat(0, 4, 4, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_FillRect(pixels.get(), nullptr, SDL_MapRGBA(pixels->format, 255, 255, 255, 255));
    const auto [texture, at] = upload(pixels.get());
    picture.pixels = std::make_shared<Pixels>(Pixels{texture, shareOf(texture.get(), at), {4, 4}});
    return picture;
}

void Picture::purge() {
    std::erase_if(loaded, [](const auto& entry) { return entry.second.pixels.use_count() == 1; });
    std::erase_if(sheets, [](const auto& sheet) { return sheet->shelves.empty(); });
}
