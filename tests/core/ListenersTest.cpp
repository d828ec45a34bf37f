#include "core/listeners.h"

#include "core/modules.h"
#include "engine/ListView.h"
#include "engine/Stage.h"
#include "tests/GameTest.h"

// A list of cards that can be tapped, scrolled over, and lifted by holding them.
class Cards : public GameTest {
protected:
    Cards() {
        list.setPosition({100, 100});
        list.setInner({200, 600});
        list.jumpToTop();
        card.setName("card");
        card.setAnchor({.5, .5});
        card.setPosition({100, 550});
        addDragListener(card, {.dropped = [this] { ++drops; }, .tapped = [this] { ++taps; }});
    }

    ScrollView& list = Stage::scene().add(make<ScrollView>(Size{200, 200}), 100);
    Panel &card = list.add(make<Panel>(Size{100, 80})), &other = list.add(make<Panel>(Size{1, 1}));
    int taps = 0, drops = 0;
};

TEST_F(Cards, AShortTouchTapsAndASwipeOnlyScrolls) {
    robot.tap("card");
    EXPECT_EQ(taps, 1);
    const float before = list.offset().y;
    robot.drag("card", {0, 60});
    EXPECT_GT(list.offset().y, before + 30);
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(drops, 0);
}

TEST_F(Cards, AHeldCardFollowsTheFingerWhileTheListStandsStill) {
    const Vec start = card.position();
    const float before = list.offset().y;
    const Vec point = card.toScene(card.size().middle());
    robot.press(point).wait(.6f);
    EXPECT_FLOAT_EQ(card.scale().x, 1.1f);
    robot.move(point + Vec{0, -40}).frame().move(point + Vec{10, -80}).frame().release().frame();
    EXPECT_EQ(list.offset().y, before);
    EXPECT_NEAR(card.position().y, start.y - 80, .5f);
    EXPECT_EQ(drops, 1);
    EXPECT_EQ(taps, 0);
    EXPECT_FLOAT_EQ(card.scale().x, 1);
}

// News may redraw a list under the finger.
TEST_F(Cards, RedrawingTheListEndsTheDrag) {
    auto& row = list.add(make<Node>());
    auto& held = row.add(make<Panel>(Size{100, 80}));
    held.setName("held");
    held.setPosition({0, 420});
    addDragListener(held, {.raised = &row, .dropped = [this] { ++drops; }});
    const Vec point = held.toScene(held.size().middle());
    robot.press(point).wait(.6f);
    list.removeChildren();
    robot.move(point + Vec{0, 40}).frame().release().frame();
    EXPECT_EQ(drops, 0);
}

TEST_F(Cards, ALiftedRowGoesBackToItsPlace) {
    auto& rows = Stage::scene().add(make<ListView>(), 100);
    rows.setSize({200, 300});
    std::vector<Panel*> all;
    for (int i = 0; i < 3; ++i) all.push_back(&rows.add(make<Panel>(Size{200, 100})));
    const Vec place = all[0]->position();
    addDragListener(*all[0], {.raised = all[0]});
    robot.press(all[0]->toScene(Vec{50, 50})).wait(.6f);
    EXPECT_EQ(all[0]->order(), 100);
    EXPECT_EQ(all[1]->position().y, 100);
    robot.release().frame();
    rows.arrange();
    EXPECT_EQ(all[0]->position(), place);
}
