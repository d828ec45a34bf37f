#include <SDL2/SDL.h>

#include "bench.h"
#include "engine/Canvas.h"
#include "engine/Label.h"
#include "engine/Stage.h"

// 1,000 labels that don't change, beside the bare drawing of their finished pictures.
namespace {
constexpr int labels = 1000;

std::string words(int i) { return "第" + std::to_string(i) + "軍團"; }
Vec place(int i) { return {float(i % 12) * 110, float(i / 12) * 9}; }

void throughTheLayer(benchmark::State& state) {
    Stage::show(make<Node>());
    for (int i = 0; i < labels; ++i) {
        auto& label = Stage::scene().add(make<Label>(words(i)));
        label.setAnchor({0, 0});
        label.setPosition(place(i));
    }
    const auto drawAll = [] {
        Node::changed = true;
        Canvas::forget();  // or nothing would be drawn at all
        showPicture(0);
    };
    drawAll();
    measure(state, drawAll);
    Stage::show(make<Node>());
}
BENCHMARK(throughTheLayer)->Name("labels")->UseManualTime();

void bare(benchmark::State& state) {
    auto* device = Canvas::device();
    struct Finished {
        SDL_Texture* texture;
        SDL_FRect at;
    };
    std::vector<Finished> finished;
    for (int i = 0; i < labels; ++i) {
        Label label(words(i));
        const auto size = label.size();
        auto* texture = SDL_CreateTexture(device, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, int(size.width),
                                          int(size.height));
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        finished.push_back({texture, {place(i).x, 750 - place(i).y - size.height, size.width, size.height}});
    }
    measure(state, [&] {
        SDL_SetRenderDrawColor(device, 0, 0, 0, 255);
        SDL_RenderClear(device);
        for (const auto& [texture, at] : finished) SDL_RenderCopyF(device, texture, nullptr, &at);
        SDL_RenderPresent(device);
        finishDrawing();
    });
    for (const auto& one : finished) SDL_DestroyTexture(one.texture);
}
BENCHMARK(bare)->Name("labels, bare")->UseManualTime();
}  // namespace
