#include "engine/pass.h"

#include <gtest/gtest.h>

#include "EmptyScreen.h"

// A red screen turns blue, and is there for the finger at once.
TEST(Passage, NewWidgetsTakeTouchesWhileTheOldPictureFades) {
    EmptyScreen screen;
    const auto fill = [&](Color color) -> Panel& { return screen.put("ground", make<Panel>(Size{1334, 750}, color)); };
    const auto show = [] {
        Canvas canvas;
        Stage::scene().visit(canvas, {}, {});
        canvas.paintChanges();
    };
    auto& red = fill({255, 0, 0});
    show();
    pass({.seconds = .2f});
    red.remove();
    auto& blue = fill({0, 0, 255});
    blue.setTouchable(true);
    bool tapped = false;
    blue.onClick([&] { tapped = true; });

    screen.tap("ground");
    EXPECT_TRUE(tapped);
    const auto early = screen.colorAt({667, 375});
    EXPECT_GT(early.r, 60);
    EXPECT_GT(early.b, 60);

    show();
    pass({.seconds = .2f});  // another change goes on from what is seen
    EXPECT_NEAR(screen.colorAt({667, 375}).r, early.r, 2);
    screen.wait(.3f);
    EXPECT_EQ(screen.colorAt({667, 375}), (Color{0, 0, 255}));
    EXPECT_EQ(Stage::scene().children().size(), 1);
}
