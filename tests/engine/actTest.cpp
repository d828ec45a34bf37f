#include "engine/act.h"

#include <gmock/gmock.h>

#include "EmptyScreen.h"
#include "engine/Node.h"

namespace {
struct Runner : EmptyScreen {
    Node& node = put("runner", make<Node>());
    std::string heard;
    Action say(const std::string& word) {
        return act::call([this, word] { heard += word; });
    }
};
}  // namespace

// The time an action leaves over goes to the next one, or long sequences fall behind the clock.
TEST(Actions, SequencesKeepTime) {
    Runner run;
    run.node.run(act::repeat(20, act::sequence(act::moveBy(.05f, {1, 0}), act::delay(.05f), run.say("."))));
    run.wait(1);
    EXPECT_EQ(run.heard, "..........");
    run.wait(1);
    EXPECT_NEAR(run.node.position().x, 20, .001);
    EXPECT_FALSE(run.node.acting());
}

TEST(Actions, EndExactlyWhereTheyShould) {
    const std::pair<std::function<Action()>, std::function<bool(const Node&)>> cases[] = {
        {[] {
             return act::moveTo(.5f, {30, 40});
         },
         [](auto& n) {
             return n.position() == Vec{30, 40};
         }},
        {[] {
             return act::bezierTo(.5f, {0, 99}, {99, 0}, {3, 4});
         },
         [](auto& n) {
             return n.position() == Vec{3, 4};
         }},
        {[] {
             return act::scaleTo(.5f, Vec{-1, 2});
         },
         [](auto& n) {
             return n.scale() == Vec{-1, 2};
         }},
        {[] { return act::rotateTo(.5f, 90); }, [](auto& n) { return n.rotation() == 90; }},
        {[] { return act::rotateBy(.5f, -90); }, [](auto& n) { return n.rotation() == -90; }},
        {[] { return act::fadeTo(.5f, 50); }, [](auto& n) { return n.opacity() == 50; }},
        {[] {
             return act::tintTo(.5f, {9, 8, 7, 255});
         },
         [](auto& n) {
             return n.color() == Color{9, 8, 7, 255};
         }},
        {[] {
             return act::moveTo(0, {1, 2});
         },
         [](auto& n) {
             return n.position() == Vec{1, 2};
         }},
        {[] { return act::hide(); }, [](auto& n) { return !n.visible(); }},
        {[] { return act::removeSelf(); }, [](auto& n) { return !n.parent(); }},
    };
    for (size_t i = 0; i < std::size(cases); ++i)
        for (const bool eased : {false, true}) {
            Runner run;
            const auto kept = run.node.shared_from_this();
            auto action = cases[i].first();
            run.node.run(eased ? act::ease(act::bounceOut, std::move(action)) : std::move(action));
            run.wait(.5f);
            EXPECT_TRUE(cases[i].second(run.node)) << "case " << i;
            EXPECT_FALSE(run.node.acting()) << "case " << i;
        }
}

TEST(Actions, CurvesStartAtTheStartAndEndAtTheEnd) {
    for (const auto curve : {act::sineIn, act::sineOut, act::sineInOut, act::easeInOut, act::exponentialIn,
                             act::exponentialOut, act::bounceOut}) {
        EXPECT_NEAR(curve(0), 0, .001);
        EXPECT_NEAR(curve(1), 1, .001);
        float steepest = 0;
        for (float t = .01f; t <= 1; t += .01f) steepest = std::max(steepest, std::abs(curve(t) - curve(t - .01f)));
        EXPECT_LT(steepest, .08) << "it jumps";
    }
}

TEST(Actions, TwoMovesAtOnceAddUp) {
    Runner run;
    run.node.run(act::together(act::moveBy(1, {30, 0}), act::moveBy(1, {0, 40})));
    run.node.run(act::moveBy(1, {-30, 0}));
    run.wait(1);
    EXPECT_NEAR((run.node.position() - Vec{0, 40}).length(), 0, .001);
}

// A countdown stops itself at zero; a device that slept hands many seconds over at once.
TEST(Actions, StoppingFromACallbackWorksAtOnce) {
    Runner run;
    ActionHandle ticking = 0;
    int left = 3;
    ticking = run.node.run(act::forever(act::sequence(act::delay(.1f), act::call([&] {
                                                          if (--left == 0) run.node.stop(ticking);
                                                      }))));
    Stage::frame(1);
    EXPECT_EQ(left, 0);
    run.wait(1);
    EXPECT_EQ(left, 0);
}

TEST(Actions, DetachedNodeStandsStillAndGoesOn) {
    Runner run;
    auto& panel = run.put("panel", make<Panel>());
    auto& child = panel.add(make<Node>());
    child.run(act::moveBy(2, {20, 0}));
    run.wait(1);
    const auto kept = panel.shared_from_this();
    panel.detach();
    run.wait(5);
    EXPECT_NEAR(child.position().x, 10, .001);
    Stage::scene().add(kept);
    run.wait(.5f);
    EXPECT_NEAR(child.position().x, 15, .001);

    panel.remove();
    Stage::scene().add(kept);
    run.wait(5);
    EXPECT_NEAR(child.position().x, 15, .001);
}

TEST(Actions, HiddenNodeKeepsTicking) {
    Runner run;
    run.node.hide();
    run.node.run(act::sequence(act::delay(1), run.say("ding")));
    run.wait(1);
    EXPECT_EQ(run.heard, "ding");
}

TEST(Actions, NodeMayRemoveItselfAndStartAnewInItsOwnCallback) {
    Runner run;
    run.node.run(act::sequence(act::delay(.1f), act::call([&] {
                                   run.node.stopActions();
                                   run.node.run(run.say("again"));
                               })));
    run.put("other", make<Node>()).run(act::call([&] { Stage::scene().removeChildren(); }));
    run.put("late", make<Node>()).run(run.say("never"));
    run.wait(1);
    EXPECT_EQ(run.heard, "");

    auto& again = run.put("again", make<Node>());
    again.run(act::sequence(act::delay(.1f), act::call([&] {
                                again.stopActions();
                                again.run(run.say("again"));
                            })));
    run.wait(1);
    EXPECT_EQ(run.heard, "again");
}

TEST(Actions, AnErrorInOneLetsTheNextOneRun) {
    Runner run;
    onError([&](const std::string& message, const std::string&) { run.heard += message; });
    run.node.run(act::sequence(act::follow(.1f, [](float) { throw std::runtime_error("lost"); }), run.say(" found")));
    run.wait(.2f);
    EXPECT_EQ(run.heard, "lost found");
    onError({});
}

TEST(Actions, APaceSpeedsUpANodeAndItsChildrenOnly) {
    Runner run;
    auto& fast = run.put("fast", make<Node>());
    auto& on = fast.add(make<Node>()).add(make<Node>());
    for (auto* node : {&run.node, &on}) node->run(act::moveBy(10, {100, 0}));
    fast.setPace(4);
    run.wait(1);
    EXPECT_NEAR(run.node.position().x, 10, .01);
    EXPECT_NEAR(on.position().x, 40, .01);
}
