#include "Pixels.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <fstream>
#include <optional>
#include <utility>

#include "Canvas.h"
#include "Files.h"
#include "Shelves.h"
#include "guard.h"

namespace {
using Texture = std::shared_ptr<SDL_Texture>;

// Small pictures share large textures, so that a screen needs few draw calls. A place on them is free again once nobody
// shows its picture.
constexpr int sheetSide = 1024, largestShared = 160 * 160;

struct Sheet {
    Texture texture;
    Shelves shelves{sheetSide};
};
std::vector<std::shared_ptr<Sheet>> sheets;

// The part of a texture where a picture is.
struct Spot {
    Texture texture;
    SDL_Rect at;
};

// The textures of a lost graphics card are gone already.
Texture makeTexture(int width, int height, SDL_TextureAccess access) {
    auto* made = SDL_CreateTexture(Canvas::device(), SDL_PIXELFORMAT_RGBA32, access, width, height);
    if (!made) throw std::runtime_error(SDL_GetError());
    SDL_SetTextureBlendMode(made, SDL_BLENDMODE_BLEND);
    return {made, [card = Pixels::cards](SDL_Texture* texture) {
                if (card == Pixels::cards) SDL_DestroyTexture(texture);
            }};
}

bool isShared(int width, int height) {
    return std::max(width, height) < sheetSide / 2 && width * height <= largestShared;
}

// Leaves a border of one pixel for `withBorder`.
Spot spotOnSheet(int width, int height) {
    std::shared_ptr<Sheet> sheet;
    std::optional<Shelves::Place> place;
    for (size_t i = 0; !place; ++i) {
        if (i == sheets.size())
            sheets.push_back(
                std::make_shared<Sheet>(Sheet{makeTexture(sheetSide, sheetSide, SDL_TEXTUREACCESS_TARGET)}));
        sheet = sheets[i];
        place = sheet->shelves.take(width + 2, height + 2);
    }
    return {Texture(sheet->texture.get(), [=](SDL_Texture*) { sheet->shelves.giveBack(*place); }),
            {place->x + 1, place->y + 1, width, height}};
}

// Repeats the edge pixels around the picture, as filtering reads across the edge.
Surface withBorder(SDL_Surface* picture) {
    auto wide = own(SDL_CreateRGBSurfaceWithFormat(0, picture->w + 2, picture->h + 2, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_SetSurfaceBlendMode(picture, SDL_BLENDMODE_NONE);
    for (const auto& [x, y] : {std::pair{0, 1}, {2, 1}, {1, 0}, {1, 2}, {1, 1}}) {
        SDL_Rect at{x, y, picture->w, picture->h};
        SDL_BlitSurface(picture, nullptr, wide.get(), &at);
    }
    return wide;
}

SDL_Rect withBorder(const SDL_Rect& at) { return {at.x - 1, at.y - 1, at.w + 2, at.h + 2}; }

Spot upload(SDL_Surface* picture) {
    const int width = picture->w, height = picture->h;
    if (!isShared(width, height)) {
        Spot spot{makeTexture(width, height, SDL_TEXTUREACCESS_STATIC), {0, 0, width, height}};
        SDL_UpdateTexture(spot.texture.get(), nullptr, picture->pixels, picture->pitch);
        return spot;
    }
    auto spot = spotOnSheet(width, height);
    const auto pixels = withBorder(picture);
    const auto at = withBorder(spot.at);
    SDL_UpdateTexture(spot.texture.get(), &at, pixels->pixels, pixels->pitch);
    return spot;
}

void copy(const Spot& from, SDL_Texture* to, const SDL_Rect& at) {
    SDL_SetRenderTarget(Canvas::device(), to);
    SDL_SetTextureBlendMode(from.texture.get(), SDL_BLENDMODE_NONE);
    SDL_RenderCopy(Canvas::device(), from.texture.get(), &from.at, &at);
    SDL_SetTextureBlendMode(from.texture.get(), SDL_BLENDMODE_BLEND);
}

// At exactly half the size, filtering turns four pixels into one.
Spot halfOf(const Spot& whole) {
    const SDL_Rect at{0, 0, whole.at.w / 2, whole.at.h / 2};
    Spot half{makeTexture(at.w, at.h, SDL_TEXTUREACCESS_TARGET), at};
    copy(whole, half.texture.get(), at);
    return half;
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

// Enough of the file to tell the picture's size, unless long remarks come first.
std::string beginningOf(const std::string& path) {
    std::string bytes(2048, 0);
    std::ifstream file(path, std::ios::binary);
    file.read(bytes.data(), std::streamsize(bytes.size()));
    bytes.resize(size_t(file.gcount()));
    return bytes;
}

std::string fileOf(const std::string& name) { return name.find('/') == std::string::npos ? "sheet/" + name : name; }
}  // namespace

int Pixels::cards = 0;

bool Pixels::isNew() const { return surface || (!Picture::onlySizes && (reading || card != cards)); }
bool Pixels::isRead() const { return !reading || reading->endsWithin(0); }

void Pixels::open() {
    const auto path = Files::find(fileOf(name));
    auto told = sizeOfPicture(beginningOf(path));
    if (!told) told = sizeOfPicture(Files::readFrom(path).value_or(""));
    if (path.empty()) logLine("no picture " + name);
    size = told.value_or(Size{32, 32});
    reading = std::make_shared<PictureReading>(told ? path : "");
}

void Pixels::take(std::vector<PicturePiece> all) {
    if (all.size() == 1)
        surface = std::move(all[0].pixels);
    else
        for (auto& [place, piece] : all)
            pieces.push_back(std::make_shared<Pixels>(Pixels{.place = place, .surface = std::move(piece)}));
}

void Pixels::begin() {
    if (std::exchange(card, cards) != cards && !surface && !reading) {
        pieces.clear();
        texture = nullptr;
        open();
    }
    if (reading && !Picture::onlySizes) PictureReading::begin(reading);
}

bool Pixels::bring(double seconds) {
    begin();
    if (seconds <= 0 || (reading && !reading->endsWithin(seconds))) return false;
    if (reading) {
        auto all = std::exchange(reading, nullptr)->take();
        if (all.empty()) {
            logLine("broken picture " + name);
            all = inPieces(chequered());
        }
        take(std::move(all));
    }
    if (!surface) return true;
    const auto spot = upload(surface.get());
    surface = nullptr;
    lie(spot.texture, spot.at);
    return true;
}

void Pixels::lie(std::shared_ptr<SDL_Texture> on, const SDL_Rect& at) {
    int width = 0, height = 0;
    SDL_QueryTexture(on.get(), nullptr, nullptr, &width, &height);
    const float w = width, h = height;
    texture = std::move(on);
    area = {at.x / w, at.y / h, at.w / w, at.h / h};
    inPixels = {float(at.w), float(at.h)};
}

SDL_Rect Pixels::inTexture() const {
    int width = 0, height = 0;
    SDL_QueryTexture(texture.get(), nullptr, nullptr, &width, &height);
    const auto pixels = [](float share, int all) { return int(std::lround(share * float(all))); };
    return {pixels(area.x, width), pixels(area.y, height), pixels(area.width, width), pixels(area.height, height)};
}

std::shared_ptr<Pixels> Pixels::reduced(int halvings) const {
    auto* target = SDL_GetRenderTarget(Canvas::device());
    Spot spot{texture, inTexture()};
    for (int i = 0; i < halvings; ++i) spot = halfOf(spot);
    if (isShared(spot.at.w, spot.at.h)) {
        const auto shared = spotOnSheet(spot.at.w, spot.at.h);
        for (const auto& at : {withBorder(shared.at), shared.at}) copy(spot, shared.texture.get(), at);
        spot = shared;
    }
    SDL_SetRenderTarget(Canvas::device(), target);
    auto made = std::make_shared<Pixels>(Pixels{.size = size});
    made->lie(spot.texture, spot.at);
    return made;
}

void Pixels::purge() {
    std::erase_if(sheets, [](const auto& sheet) { return sheet->shelves.empty(); });
}

void Pixels::loseCard() {
    ++cards;
    sheets.clear();
}
