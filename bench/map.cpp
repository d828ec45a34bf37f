#include <SDL2/SDL_image.h>

#include <random>

#include "bench.h"
#include "engine/Canvas.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Stage.h"

// 94 cities and 300 marches with their names and some clouds, while a player moves and zooms the map, beside the bare
// drawing of as many finished pictures.
namespace {
constexpr int cities = 94, marches = 300, clouds = 40, looks = 40;
constexpr Size world{2668, 1500};  // four screens

struct Thing {
    Vec at;
    int look;
    std::string name;
    float scale = 1;
};

std::vector<Thing> things() {
    std::mt19937 random(1);
    std::uniform_real_distribution<float> x(0, world.width), y(0, world.height);
    std::vector<Thing> all;
    for (int i = 0; i < cities + marches; ++i)
        all.push_back({{x(random), y(random)}, i % looks, (i < cities ? "城池" : "軍團") + std::to_string(i)});
    for (int i = 0; i < clouds; ++i) all.push_back({{x(random), y(random)}, i % looks, "", 4});
    return all;
}

// Where the map stands after so many frames.
struct View {
    explicit View(int frame)
        : scale(1 + .4f * std::sin(float(frame) * .05f)),
          corner{(1334 - world.width * scale) * (.5f + .5f * std::cos(float(frame) * .03f)),
                 (750 - world.height * scale) * (.5f + .5f * std::sin(float(frame) * .04f))} {}
    float scale;
    Vec corner;
};

void throughTheLayer(benchmark::State& state) {
    Stage::show(make<Node>());
    auto& map = Stage::scene().add(make<Node>());
    for (const auto& thing : things()) {
        auto& marker = map.add(make<Image>(discFile(thing.look)));
        marker.setPosition(thing.at);
        marker.setScale(thing.scale);
        if (!thing.name.empty()) marker.add(make<Label>(thing.name, 18)).setPosition({32, -10});
    }
    int frame = 0;
    measure(state, [&] {
        const View view(frame++);
        map.setPosition(view.corner);
        map.setScale(view.scale);
        Stage::frame(1 / 30.f);
        finishDrawing();
    });
    Stage::show(make<Node>());
}
BENCHMARK(throughTheLayer)->Name("map")->UseManualTime();

void bare(benchmark::State& state) {
    auto* device = Canvas::device();
    std::vector<SDL_Texture*> pictures;
    for (int i = 0; i < looks; ++i) pictures.push_back(IMG_LoadTexture(device, discFile(i).c_str()));
    struct Finished {
        SDL_Texture* texture;
        Vec middle;
        Size size;
    };
    std::vector<Finished> finished;
    for (const auto& thing : things()) {
        finished.push_back({pictures[size_t(thing.look)], thing.at, Size{64, 64} * thing.scale});
        if (thing.name.empty()) continue;
        const auto size = Label(thing.name, 18).size();
        auto* texture = SDL_CreateTexture(device, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, int(size.width),
                                          int(size.height));
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        pictures.push_back(texture);
        finished.push_back({texture, thing.at - Vec{0, 42}, size});
    }
    int frame = 0;
    measure(state, [&] {
        const View view(frame++);
        SDL_SetRenderDrawColor(device, 0, 0, 0, 255);
        SDL_RenderClear(device);
        for (const auto& [texture, middle, size] : finished) {
            const Vec at = view.corner + middle * view.scale;
            const auto drawn = size * view.scale;
            const SDL_FRect to{at.x - drawn.width / 2, 750 - at.y - drawn.height / 2, drawn.width, drawn.height};
            if (to.x < 1334 && to.y < 750 && to.x + to.w > 0 && to.y + to.h > 0)
                SDL_RenderCopyF(device, texture, nullptr, &to);
        }
        SDL_RenderPresent(device);
        finishDrawing();
    });
    for (auto* texture : pictures) SDL_DestroyTexture(texture);
}
BENCHMARK(bare)->Name("map, bare")->UseManualTime();
}  // namespace
