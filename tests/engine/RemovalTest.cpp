#include <gtest/gtest.h>

#include "EmptyScreen.h"
#include "engine/Armature.h"
#include "engine/CheckBox.h"
#include "engine/ListView.h"
#include "engine/Slider.h"
#include "engine/TextField.h"

// Screens are closed from inside their own callbacks, which destroys the caller.
TEST(Removal, IsSafeInsideEveryKindOfCallback) {
    const auto leave = [] { Stage::scene().removeChildren(); };
    const std::function<void(EmptyScreen&, Panel&)> cases[] = {
        [&](EmptyScreen& screen, Panel& panel) {
            panel.onClick(leave);
            screen.tap("panel");
        },
        [&](EmptyScreen& screen, Panel& panel) {
            panel.onTouch([&](Touch, const Finger&) { leave(); });
            screen.drag("panel", {50, 0});
        },
        [&](EmptyScreen& screen, Panel& panel) {
            panel.run(act::forever(act::sequence(act::delay(.1f), act::call(leave))));
            screen.wait(1);
        },
        [&](EmptyScreen& screen, Panel&) {
            Timers::every(.01f, [&](float) { leave(); });
            screen.wait(1);
        },
        [&](EmptyScreen& screen, Panel& panel) {
            auto& list = panel.add(make<ListView>());
            list.setSize({300, 300});
            for (int i = 0; i < 9; ++i) list.add(make<Panel>(Size{300, 100}));
            list.onScroll(leave);
            screen.drag(Vec{50, 50}, {50, 150}).wait(1);
        },
        [&](EmptyScreen& screen, Panel& panel) {
            auto& field = panel.add(make<TextField>());
            field.setName("field");
            field.setAnchor({0, 0});
            field.setSize({300, 300});
            field.onEdit([&](TextField::Edit) { leave(); });
            screen.tap("field").type("ab");
        },
        [&](EmptyScreen& screen, Panel& panel) {
            auto& box = panel.add(make<CheckBox>());
            box.setSize({600, 600});
            box.onChange([&](bool) { leave(); });
            screen.tapAt({50, 50});
        },
        [&](EmptyScreen& screen, Panel& panel) {
            auto& slider = panel.add(make<Slider>());
            slider.setSize({600, 600});
            slider.onChange([&](float) { leave(); });
            screen.drag(Vec{50, 50}, {200, 50});
        },
        [&](EmptyScreen& screen, Panel& panel) {
            auto& figure = panel.add(make<Armature>("none"));
            figure.onEnd([&](const std::string&) { leave(); });
            figure.play("none");
            screen.wait(1);
        },
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        EmptyScreen screen;
        cases[i](screen, screen.area("panel", {0, 0, 300, 300}));
        EXPECT_TRUE(Stage::scene().children().empty()) << "case " << i << " was never called";
    }
}
