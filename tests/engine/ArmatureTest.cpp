#include "engine/Armature.h"

#include <gtest/gtest.h>

#include "EmptyScreen.h"

namespace {
Armature& figure(EmptyScreen& screen, const std::string& file, const std::string& name) {
    Armature::loadFile(file);
    return screen.put(name, make<Armature>(name), {400, 400});
}

// How many of that many frames have to be drawn anew.
int drawnOf(int frames, EmptyScreen& screen) {
    int drawn = 0;
    for (int i = 0; i < frames; ++i) {
        Node::changed = false;
        Node::advanceAll(1 / 30.f);
        drawn += Node::changed;
    }
    screen.frame();
    return drawn;
}
}  // namespace

// Red dots pulse on buttons for hours; drawing all that time would empty a phone.
TEST(Armature, RestsBetweenPulsesAndWhileHidden) {
    EmptyScreen screen;
    auto& pulse = figure(screen, "effect/prompt/prompt.ExportJson", "prompt");
    pulse.play("Animation1");
    const int drawn = drawnOf(240, screen);
    EXPECT_GT(drawn, 10);
    EXPECT_LT(drawn, 60);
    pulse.setVisible(false);
    EXPECT_EQ(drawnOf(240, screen), 0);
}

TEST(Armature, SlowMovementIsDrawnOnlyEveryFewFrames) {
    EmptyScreen screen;
    figure(screen, "effect/login_bg/login_bg.ExportJson", "login_bg").play("Animation1");
    EXPECT_NEAR(drawnOf(240, screen), 240 / 12, 2);
}

// A battle waits for the end of each blow, also of one that a model lacks.
TEST(Armature, TellsTheEndOfWhatDoesNotLoopOnce) {
    EmptyScreen screen;
    auto& soldier = figure(screen, "army/changqiangbing/changqiangbing.ExportJson", "changqiangbing");
    std::string ended;
    soldier.onEnd([&](const std::string& movement) {
        ended += movement + ' ';
        soldier.play("stand_u");
    });
    soldier.play("attack_u");
    screen.wait(5);
    soldier.play("swim_u");
    screen.frame().wait(5);
    soldier.play("run_u", Loop::once);
    screen.wait(5);
    EXPECT_EQ(ended, "attack_u swim_u run_u ");
}

TEST(Armature, EverySoldierHasEveryMovementFromBothSides) {
    EmptyScreen screen;
    for (const std::string model :
         {"changqiangbing", "gongjianbing", "qingqibing", "toushiche", "moushi", "xiangqibing", "lvsedaodunbing",
          "huangsechangqiangbing", "huangsegongjianbing", "huangseqingqibing", "huangsedaodunbing", "cike", "geji",
          "gongqibing", "lvsecike", "zhongqibing", "nubing", "yiguan"}) {
        auto& soldier = figure(screen, "army/" + model + "/" + model + ".ExportJson", model);
        for (const std::string movement : {"stand", "run", "attack", "hit", "skill", "dead"})
            for (const std::string side : {"_u", "_d"}) {
                soldier.play(movement + side);
                soldier.goTo(3);
                EXPECT_GT(soldier.frames(), 0) << model << ' ' << movement << side;
            }
    }
}

// An effect's file is loaded long before it is shown, maybe by another screen.
TEST(Armature, APurgedAnimationIsLoadedAgainWhenItIsShown) {
    EmptyScreen screen;
    Armature::loadFile("effect/prompt/prompt.ExportJson");
    Stage::purge();
    EXPECT_GT(make<Armature>("prompt")->movementCount(), 0);
}
