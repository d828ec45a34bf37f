#include "Picture.h"

#include <SDL2/SDL.h>

#include <unordered_map>

#include "Pixels.h"

namespace {
std::unordered_map<std::string, Picture> loaded;
}

bool Picture::onlySizes = false;

Picture::operator bool() const { return pixels && (!pixels->name.empty() || pixels->card == Pixels::cards); }
Size Picture::size() const { return pixels ? pixels->size : Size{}; }

Picture Picture::load(const std::string& name) {
    auto& picture = loaded[name];
    if (picture) return picture;
    picture.pixels = std::make_shared<Pixels>(Pixels{.name = name});
    picture.pixels->open();
    return picture;
}

void Picture::expect(const std::string& name) { load(name).pixels->begin(); }

Picture Picture::from(Surface pixels, float pixelsPerUnit) {
    Picture picture;
    const Size size{float(pixels->w), float(pixels->h)};
    picture.pixels = std::make_shared<Pixels>(Pixels{.size = size * (1 / pixelsPerUnit)});
    picture.pixels->take(inPieces(std::move(pixels)));
    return picture;
}

Picture Picture::white() {
    auto& picture = loaded[""];
    if (picture) return picture;
    auto pixels = own(SDL_CreateRGBSurfaceWithFormat(0, 4, 4, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_FillRect(pixels.get(), nullptr, SDL_MapRGBA(pixels->format, 255, 255, 255, 255));
    return picture = from(std::move(pixels));
}

void Picture::purge() {
    std::erase_if(loaded, [](const auto& entry) { return entry.second.pixels.use_count() == 1; });
    Pixels::purge();
}
