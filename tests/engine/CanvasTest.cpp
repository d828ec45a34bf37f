#include "engine/Canvas.h"

#include <dlfcn.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <random>

#include "EmptyScreen.h"
#include "engine/Files.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/PictureFile.h"
#include "engine/guard.h"

namespace {
bool cardIsFull = false;
}

extern "C" SDL_Texture* SDL_CreateTexture(SDL_Renderer* card, Uint32 format, int access, int width, int height) {
    static const auto next = reinterpret_cast<decltype(&SDL_CreateTexture)>(dlsym(RTLD_NEXT, "SDL_CreateTexture"));
    return cardIsFull ? nullptr : next(card, format, access, width, height);
}

// Only what differs is painted, and the window has to look as if all of it were.
TEST(Canvas, PaintingOnlyTheChangesGivesTheWholePicture) {
    EmptyScreen screen;
    std::mt19937 random(1);
    const auto somewhere = [&] { return Vec{float(random() % 1334), float(random() % 750)}; };
    std::vector<Node*> things;
    for (int i = 0; i < 30; ++i) {
        const Color color{uint8_t(random()), uint8_t(random()), uint8_t(random()), 200};
        things.push_back(&Stage::scene().add(make<Panel>(Size{float(random() % 200), 60}, color)));
        things.push_back(&Stage::scene().add(make<Label>("第" + std::to_string(i) + "軍團")));
    }
    for (int turn = 0; turn < 30; ++turn) {
        for (int i = 0; i < 3; ++i) things[random() % things.size()]->setPosition(somewhere());
        things[random() % things.size()]->setVisible(turn % 2);
        Canvas canvas;
        Stage::scene().visit(canvas, {}, {});
        canvas.paintChanges();
        SDL_RenderPresent(Canvas::device());
    }
    std::vector<Color> seen(1334 * 750);
    SDL_RenderReadPixels(Canvas::device(), nullptr, SDL_PIXELFORMAT_RGBA32, seen.data(), 1334 * 4);
    EXPECT_TRUE(seen == screen.pixels({0, 0, 1334, 750}));
}

// Stripes a pixel wide, a quarter as large: whatever is left out would leave stripes, or one of their colours.
TEST(Canvas, APictureDrawnMuchSmallerKeepsAllOfItsColours) {
    EmptyScreen screen;
    auto stripes = own(SDL_CreateRGBSurfaceWithFormat(0, 128, 128, 32, SDL_PIXELFORMAT_RGBA32));
    for (int x = 0; x < 128; ++x) {
        const SDL_Rect stripe{x, 0, 1, 128};
        SDL_FillRect(stripes.get(), &stripe, SDL_MapRGBA(stripes->format, x % 4 ? 0 : 255, 0, 0, 255));
    }
    Canvas canvas;
    canvas.draw(Picture::from(std::move(stripes)), {}, {100, 100, 32, 32}, {});
    canvas.paint();
    std::vector<Color> seen(20);
    const SDL_Rect row{106, 750 - 116, 20, 1};
    SDL_RenderReadPixels(Canvas::device(), &row, SDL_PIXELFORMAT_RGBA32, seen.data(), 80);
    for (const auto color : seen) EXPECT_NEAR(color.r, 64, 3);
}

// A large picture is uploaded in pieces, and no gap may show between them.
TEST(Canvas, ALargePictureHasNoGaps) {
    EmptyScreen screen;
    auto white = own(SDL_CreateRGBSurfaceWithFormat(0, 2520, 1080, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_FillRect(white.get(), nullptr, ~0u);
    const auto picture = Picture::from(std::move(white));
    for (const float scale : {.3f, .55f, .77f, 1.f, 1.3f})
        for (const float turn : {0.f, 7.f}) {
            Canvas canvas;
            canvas.draw(picture, Transform::placed({667.3f, 375.5f}, turn, {scale, scale}), {-1260, -540, 2520, 1080},
                        {});
            canvas.paint();
            std::vector<Color> seen(600 * 250);
            constexpr SDL_Rect middle{367, 250, 600, 250};
            SDL_RenderReadPixels(Canvas::device(), &middle, SDL_PIXELFORMAT_RGBA32, seen.data(), 600 * 4);
            EXPECT_EQ(std::ranges::count(seen, Color{}), 600 * 250) << scale << ", turned by " << turn;
        }
}

TEST(Canvas, TexturesThatTheCardHasLostAreLoadedAgain) {
    EmptyScreen screen;
    const auto path = Files::writable() + "screen.png";
    const auto captured = [&] { return Stage::capture(path) ? Files::read(path) : std::nullopt; };
    screen.put("lobby", make<Image>("resources/bg/lobby.jpg"), {667, 375});
    screen.put("close", make<Image>("resources/btns/btn_1050.png"), {200, 200});
    screen.put("title", make<Label>("山河一局", 60), {667, 600});
    screen.put("band", make<Panel>(Size{1334, 40}, Color{90, 30, 20, 200}));
    const auto before = captured();

    std::vector<unsigned> textures(1000);
    std::iota(textures.begin(), textures.end(), 1);
    using Delete = void (*)(int, const unsigned*);
    reinterpret_cast<Delete>(SDL_GL_GetProcAddress("glDeleteTextures"))(int(textures.size()), textures.data());
    EXPECT_NE(captured(), before);

    SDL_Event reset{.type = SDL_RENDER_DEVICE_RESET};
    SDL_PushEvent(&reset);
    screen.wait(.1);
    EXPECT_TRUE(captured() == before);
}

TEST(Canvas, APictureThatDidNotFitOnTheCardIsShownOnceItDoes) {
    struct Square : Node {
        Picture white;
        void draw(Canvas& canvas, const Transform& own, Color color) const override {
            canvas.draw(white, own, {0, 0, 600, 600}, color);
        }
    };
    EmptyScreen screen;
    int told = 0;
    onError([&](const std::string&, const std::string&) { ++told; });
    for (const float x : {100.f, -700.f}) {  // the second one stands beside the screen
        auto white = own(SDL_CreateRGBSurfaceWithFormat(0, 600, 600, 32, SDL_PIXELFORMAT_RGBA32));
        SDL_FillRect(white.get(), nullptr, ~0u);
        screen.put("", make<Square>(), {x, 100}).white = Picture::from(std::move(white));
    }
    cardIsFull = true;
    for (int i = 0; i < 3; ++i) {
        Canvas canvas;
        Stage::scene().visit(canvas, {}, {});
        canvas.bringNext();
        screen.frame();
    }
    EXPECT_EQ(told, 1);
    cardIsFull = false;
    EXPECT_EQ(screen.colorAt({400, 300}), Color{});
    onError({});
}
