#include "engine/Canvas.h"

#include <gtest/gtest.h>

#include <random>

#include "Screen.h"
#include "engine/Label.h"

// Only what differs is painted, and the window has to look as if all of it were.
TEST(Canvas, PaintedChangesMakeTheWholePicture) {
    Screen screen;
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
