#include "engine/ScrollView.h"

#include <gtest/gtest.h>

#include "EmptyScreen.h"
#include "engine/ListView.h"

namespace {
struct Scrolling : EmptyScreen {
    explicit Scrolling(ScrollView::Direction direction = ScrollView::Direction::vertical) {
        view.setDirection(direction);
        view.setInner({1000, 1000});
    }
    ScrollView& view = put("view", make<ScrollView>(Size{300, 300}), {100, 100});
};
}  // namespace

TEST(ScrollView, JumpsToItsEndsAndPercentages) {
    Scrolling screen;
    auto& view = screen.view;
    view.jumpToTop();
    EXPECT_EQ(view.offset().y, -700);
    view.jumpToBottom();
    EXPECT_EQ(view.offset().y, 0);
    view.jumpTo(25);
    EXPECT_EQ(view.offset().y, -525);
    view.scrollTo(100, .5f);
    screen.wait(.5f);
    EXPECT_EQ(view.offset().y, 0);
    view.setDirection(ScrollView::Direction::horizontal);
    view.jumpTo(50);
    EXPECT_EQ(view.offset().x, -350);
}

TEST(ScrollView, KeepsItsTopWhenTheContentGrowsOrShrinks) {
    Scrolling screen;
    auto& view = screen.view;
    view.jumpToTop();
    view.setInner({300, 2000});
    EXPECT_EQ(view.offset().y, -1700);
    view.setInner({300, 10});
    EXPECT_EQ(view.inner().height, 300);
    EXPECT_EQ(view.offset().y, 0);
}

TEST(ScrollView, RunsOnAfterAFlickAndStaysInside) {
    Scrolling screen;
    auto& view = screen.view;
    view.jumpToTop();
    screen.drag(Vec{200, 150}, {200, 350}, .1f);
    const float released = view.offset().y;
    screen.wait(5);
    EXPECT_GT(view.offset().y, released + 50);
    EXPECT_LE(view.offset().y, 0);
}

TEST(ScrollView, AFlickGoesAsFarAtAnyPace) {
    const auto travelled = [](int framesPerSecond) {
        Scrolling screen;
        auto& view = screen.view;
        view.setInner({300, 5000});
        view.jumpToTop();
        const float frame = 1 / float(framesPerSecond);
        const auto next = [&] { Stage::frame(frame); };
        screen.press({200, 150});
        next();
        for (float time = frame; time <= .2f; time += frame) {
            screen.move({200, 150 + 1000 * time});
            next();
        }
        const float released = view.offset().y;
        screen.release();
        for (float time = 0; time < 4; time += frame) next();
        return view.offset().y - released;
    };
    const float expected = travelled(30);
    EXPECT_GT(expected, 300);
    for (const int pace : {60, 144}) EXPECT_NEAR(travelled(pace), expected, expected * .05f) << pace;
}

TEST(ScrollView, DoesNotScrollOnWhenItIsOpenedAgain) {
    Scrolling screen;
    auto& view = screen.view;
    const auto kept = view.shared_from_this();
    view.jumpToTop();
    screen.drag(Vec{200, 150}, {200, 350}, .1f);
    view.remove();
    Stage::scene().add(kept);
    const float opened = view.offset().y;
    screen.wait(.5f);
    EXPECT_EQ(view.offset().y, opened);
}

TEST(ScrollView, FingerThatRestsBeforeItLetsGoDoesNotFlick) {
    Scrolling screen;
    auto& view = screen.view;
    view.jumpToTop();
    screen.press({200, 150}).frame().move({200, 250}).frame().move({200, 300}).wait(.5f);
    const float rested = view.offset().y;
    screen.release().wait(2);
    EXPECT_NEAR(view.offset().y, rested, 3);
}

TEST(ScrollView, ComesBackFromBeyondItsEndAlsoAfterATap) {
    Scrolling screen;
    auto& view = screen.view;
    view.jumpToTop();
    screen.press({200, 350}).frame().move({200, 300}).frame().move({200, 150}).frame().release().frame();
    ASSERT_LT(view.offset().y, -700);
    screen.tapAt({300, 300}).wait(2);
    EXPECT_EQ(view.offset().y, -700);
}

TEST(ScrollView, FollowsOneFingerWhileAnotherOneRests) {
    for (const int resting : {0, 1}) {
        const int moving = 1 - resting;
        Scrolling screen;
        auto& view = screen.view;
        view.jumpToTop();
        screen.press({150, 150}, 0).frame().press({300, 150}, 1).frame();
        screen.move({150, 200}, moving).frame();
        const float before = view.offset().y;
        screen.release(resting).frame().move({150, 250}, moving).frame();
        EXPECT_EQ(view.offset().y, before + 50);
        screen.release(moving).frame();
    }
}

// A thumb that holds the tablet may have dragged the list a little, and its release may even be lost.
TEST(ScrollView, FollowsAnyFingerThatMovesWhileAnotherOneRests) {
    Scrolling screen;
    auto& view = screen.view;
    view.jumpToTop();
    screen.press({150, 150}, 0).frame().move({150, 200}, 0).frame();
    screen.press({300, 150}, 1).frame().move({300, 200}, 1).frame();
    const float before = view.offset().y;
    screen.move({300, 250}, 1).frame();
    EXPECT_EQ(view.offset().y, before + 50);
}

TEST(ScrollView, AFlickRunsOnWhenAFingerThatRestedLifts) {
    Scrolling screen;
    auto& view = screen.view;
    view.jumpToTop();
    screen.press({350, 350}, 1).drag(Vec{200, 150}, {200, 350}, .1f).release(1).frame();
    const float lifted = view.offset().y;
    screen.wait(1);
    EXPECT_GT(view.offset().y, lifted + 50);
}

TEST(ScrollView, ComesBackFromBeyondItsEndUnlessItDoesNotBounce) {
    for (const bool bounces : {true, false}) {
        Scrolling screen;
        auto& view = screen.view;
        view.setBounce(bounces);
        view.jumpToTop();
        screen.press({200, 350}).frame().move({200, 300}).frame().move({200, 150}).frame();
        EXPECT_EQ(view.offset().y < -700, bounces);
        screen.release().wait(2);
        EXPECT_EQ(view.offset().y, -700);
    }
}

TEST(ScrollView, TellsEveryMoveOfItsContent) {
    Scrolling screen;
    auto& view = screen.view;
    float told = 1;
    view.onScroll([&] { told = view.offset().y; });
    view.jumpToBottom();
    EXPECT_EQ(told, 0);
    screen.drag(Vec{200, 350}, {200, 150}).wait(3);
    EXPECT_EQ(told, view.offset().y);
    view.scrollTo(0, .5f);
    screen.wait(.5f);
    EXPECT_EQ(told, -700);
}

TEST(ScrollView, MovesOnlyAlongItsDirection) {
    using enum ScrollView::Direction;
    for (const auto direction : {vertical, horizontal, both}) {
        Scrolling screen(direction);
        screen.view.setOffset({-300, -300});
        screen.drag(Vec{200, 200}, {250, 250});
        EXPECT_EQ(screen.view.offset().x != -300, direction != vertical);
        EXPECT_EQ(screen.view.offset().y != -300, direction != horizontal);
    }
}

TEST(ScrollView, CanBeSwitchedOffForFingers) {
    Scrolling screen;
    screen.view.setTouchable(false);
    screen.drag(Vec{200, 150}, {200, 350});
    EXPECT_EQ(screen.view.offset().y, -700);
}

TEST(ScrollView, GivesItsChildrenBackAlive) {
    Scrolling screen;
    auto card = make<Panel>(Size{10, 10});
    screen.view.add(card);
    card->detach();
    screen.view.removeChildren();
    screen.view.add(card);
    EXPECT_TRUE(card->onStage());
}

TEST(ListView, ClosesUpWhenItemsGoHideOrGrow) {
    EmptyScreen screen;
    auto& list = screen.put("list", make<ListView>());
    list.setSize({100, 200});
    list.setGap(10);
    std::vector<Panel*> items;
    for (int i = 0; i < 4; ++i) items.push_back(&list.add(make<Panel>(Size{100, 90})));
    EXPECT_EQ(list.inner().height, 390);
    EXPECT_EQ(items[0]->position().y, 300);
    EXPECT_EQ(items[3]->position().y, 0);

    items[1]->hide();
    EXPECT_EQ(items[2]->position().y, 100);
    items[2]->remove();
    EXPECT_EQ(items[3]->position().y, 10);  // as the list is higher than the two
    list.setDirection(ListView::Direction::horizontal);
    list.arrange();
    EXPECT_EQ(items[3]->position().x, 110);
    list.removeChildren();
    EXPECT_EQ(list.inner(), list.size());
}
