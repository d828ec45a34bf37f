#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <cmath>
#include <filesystem>
#include <numbers>
#include <random>

#include "bench.h"
#include "engine/Canvas.h"
#include "engine/Files.h"
#include "engine/Image.h"
#include "engine/Stage.h"

// 2,000 sprites that move and turn, beside the same quads handed straight to the renderer: in the same order, from one
// sheet, in one call.
namespace {
constexpr int sprites = 2000, pictures = 40;
constexpr float side = 64, step = 1 / 30.f;

struct Path {
    Vec from, way;  // units a second
    float turn;     // degrees a second
};

std::vector<Path> paths() {
    std::mt19937 random(1);
    std::uniform_real_distribution<float> x(0, 1334), y(0, 750), way(-50, 50), turn(-180, 180);
    std::vector<Path> all;
    for (int i = 0; i < sprites; ++i) all.push_back({{x(random), y(random)}, {way(random), way(random)}, turn(random)});
    return all;
}

// A disc of its own colour, soft at the edge.
SDL_Surface* disc(int number) {
    auto* surface = SDL_CreateRGBSurfaceWithFormat(0, int(side), int(side), 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; y < surface->h; ++y)
        for (int x = 0; x < surface->w; ++x) {
            const float distance = std::hypot(float(x) - side / 2, float(y) - side / 2);
            const auto edge = uint8_t(std::clamp(side / 2 - distance, 0.f, 1.f) * 255);
            static_cast<uint32_t*>(surface->pixels)[y * surface->pitch / 4 + x] =
                SDL_MapRGBA(surface->format, uint8_t(number * 6), uint8_t(x * 4), uint8_t(y * 4), edge);
        }
    return surface;
}

void throughTheLayer(benchmark::State& state) {
    Stage::show(make<Node>());
    for (int i = 0; const auto& path : paths()) {
        auto& sprite = Stage::scene().add(make<Image>(discFile(i++ % pictures)));
        sprite.setPosition(path.from);
        sprite.run(act::forever(act::rotateBy(1, path.turn)));
        sprite.run(act::moveBy(1000, path.way * 1000));
    }
    showPicture(step);  // the discs come to the card
    measure(state, [] { showPicture(step); });
    Stage::show(make<Node>());
}
BENCHMARK(throughTheLayer)->Name("sprites")->UseManualTime();

void bare(benchmark::State& state) {
    auto* device = Canvas::device();
    constexpr float sheetSide = 1024;
    constexpr int across = 8;
    auto* sheet =
        SDL_CreateTexture(device, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, int(sheetSide), int(sheetSide));
    SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_BLEND);
    const auto placeOf = [](int picture) { return Vec{float(picture % across), float(picture / across)} * side; };
    for (int i = 0; i < pictures; ++i) {
        auto* surface = disc(i);
        const SDL_Rect at{int(placeOf(i).x), int(placeOf(i).y), surface->w, surface->h};
        SDL_UpdateTexture(sheet, &at, surface->pixels, surface->pitch);
        SDL_FreeSurface(surface);
    }
    const auto all = paths();
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    float time = 0;
    measure(state, [&] {
        time += step;
        SDL_SetRenderDrawColor(device, 0, 0, 0, 255);
        SDL_RenderClear(device);
        vertices.clear();
        indices.clear();
        for (int i = 0; i < sprites; ++i) {
            const auto& path = all[size_t(i)];
            const Vec at = path.from + path.way * time, from = placeOf(i % pictures);
            const float angle = path.turn * time * std::numbers::pi_v<float> / 180;
            const float c = std::cos(angle) * side / 2, s = std::sin(angle) * side / 2;
            const int first = int(vertices.size());
            for (const auto& [x, y] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
                const float right = float(2 * x - 1), down = float(2 * y - 1);
                vertices.push_back({{at.x + c * right - s * down, 750 - at.y + s * right + c * down},
                                    {255, 255, 255, 255},
                                    {(from.x + float(x) * side) / sheetSide, (from.y + float(y) * side) / sheetSide}});
            }
            for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
        }
        SDL_RenderGeometry(device, sheet, vertices.data(), int(vertices.size()), indices.data(), int(indices.size()));
        SDL_RenderPresent(device);
        finishDrawing();
    });
    SDL_DestroyTexture(sheet);
}
BENCHMARK(bare)->Name("sprites, bare")->UseManualTime();
}  // namespace

std::string discFile(int number) {
    const auto file = Files::writable() + "disc" + std::to_string(number) + ".png";
    if (!std::filesystem::exists(file)) {
        auto* surface = disc(number);
        IMG_SavePNG(surface, file.c_str());
        SDL_FreeSurface(surface);
    }
    return file;
}
