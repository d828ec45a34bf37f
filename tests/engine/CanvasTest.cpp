#include "engine/Canvas.h"

#include <gtest/gtest.h>

#include <random>

#include "EmptyScreen.h"
#include "engine/Label.h"
#include "engine/PictureFile.h"

// Only what differs is painted, and the window has to look as if all of it were.
TEST(Canvas, PaintedChangesMakeTheWholePicture) {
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
TEST(Canvas, WhatIsDrawnMuchSmallerKeepsAllOfItsColours) {
    EmptyScreen screen;
    const auto stripes = own(SDL_CreateRGBSurfaceWithFormat(0, 128, 128, 32, SDL_PIXELFORMAT_RGBA32));
    for (int x = 0; x < 128; ++x) {
        const SDL_Rect stripe{x, 0, 1, 128};
        SDL_FillRect(stripes.get(), &stripe, SDL_MapRGBA(stripes->format, x % 4 ? 0 : 255, 0, 0, 255));
    }
    Canvas canvas;
    canvas.draw(Picture::from(stripes.get()), {}, {100, 100, 32, 32}, {});
    canvas.paint();
    std::vector<Color> seen(20);
    const SDL_Rect row{106, 750 - 116, 20, 1};
    SDL_RenderReadPixels(Canvas::device(), &row, SDL_PIXELFORMAT_RGBA32, seen.data(), 80);
    for (const auto color : seen) EXPECT_NEAR(color.r, 64, 3);
}
