#include <gmock/gmock.h>

#include "EmptyScreen.h"
#include "engine/Button.h"
#include "engine/ScrollView.h"
#include "engine/SecondTap.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// What a widget hears, letter by letter: began, moved, ended, cancelled, clicked.
void listen(Widget& widget, std::string& heard) {
    widget.onTouch([&](Touch phase, const Finger&) { heard += "bmec"[int(phase)]; });
    widget.onClick([&] { heard += "!"; });
}

// A list of rows that pass touches on to it, 100 high each.
ScrollView& listOfRows(EmptyScreen& screen, int rows) {
    auto& list = screen.put("list", make<ScrollView>(Size{400, 300}), {100, 100});
    list.setInner({400, 100.f * float(rows)});
    for (int i = 0; i < rows; ++i) {
        auto row = make<Panel>(Size{400, 100});
        row->setName("row" + std::to_string(i));
        row->setPosition({0, 100.f * float(rows - 1 - i)});
        row->setTouchable(true);
        row->setSwallows(false);
        list.add(row);
    }
    return list;
}

std::string errorOf(const std::function<void()>& act) {
    try {
        act();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}
}  // namespace

TEST(Touches, GoThroughTheFrontWidgetsUntilOneSwallowsThem) {
    EmptyScreen screen;
    std::string back, middle, front;
    listen(screen.area("back", {0, 0, 400, 400}), back);
    listen(screen.area("middle", {0, 0, 300, 300}), middle);
    listen(screen.area("front", {0, 0, 200, 200}, false), front);

    screen.tapAt({100, 100});
    EXPECT_EQ(front, "be!");
    EXPECT_EQ(middle, "be!");
    EXPECT_EQ(back, "");
}

TEST(Touches, HiddenClippedAndZeroSizedWidgetsTakeNothing) {
    EmptyScreen screen;
    std::string back, none;
    listen(screen.area("back", {0, 0, 400, 400}), back);
    auto& hidden = screen.area("hidden", {0, 0, 400, 400});
    hidden.hide();
    listen(hidden, none);
    listen(screen.area("flat", {0, 0, 0, 0}), none);
    auto& window = screen.put("window", make<Panel>(Size{50, 50}));
    window.setClips(true);
    auto& clipped = window.add(make<Panel>(Size{400, 400}));
    clipped.setTouchable(true);
    listen(clipped, none);

    screen.tapAt({200, 200});
    EXPECT_EQ(back, "be!");
    EXPECT_EQ(none, "");
}

TEST(Touches, ReleaseBesideTheWidgetIsNoClick) {
    EmptyScreen screen;
    std::string heard;
    listen(screen.area("area", {0, 0, 100, 100}), heard);
    screen.press({50, 50}).frame().move({300, 50}).frame().release().frame();
    EXPECT_EQ(heard, "bme");
}

TEST(Touches, MovesComeOnceAFrame) {
    EmptyScreen screen;
    std::string heard;
    listen(screen.area("area", {0, 0, 300, 300}), heard);
    screen.press({50, 50}).frame().move({60, 50}).move({70, 50}).move({80, 50}).frame().release().frame();
    EXPECT_EQ(heard, "bme!");
}

TEST(Touches, DragOnARowScrollsAndATapClicksIt) {
    EmptyScreen screen;
    auto& list = listOfRows(screen, 10);
    std::string heard;
    listen(screen.widget("row1"), heard);
    list.jumpToTop();

    screen.tap("row1");
    EXPECT_EQ(heard, "be!");
    const float before = list.offset().y;
    heard.clear();
    screen.drag("row1", {0, 80});
    EXPECT_EQ(heard.find('!'), heard.npos);
    EXPECT_GT(list.offset().y, before + 50);
}

TEST(Touches, ListScrollsUnderAButtonThatSwallows) {
    EmptyScreen screen;
    auto& list = listOfRows(screen, 10);
    auto& button = screen.widget("row1").add(make<Button>());
    button.setName("button");
    button.setSize({100, 50});
    button.setPosition({200, 50});
    int clicks = 0;
    button.onClick([&] { ++clicks; });

    const float before = list.offset().y;
    screen.drag("button", {0, 80});
    EXPECT_EQ(clicks, 0);
    EXPECT_NE(list.offset().y, before);
    list.jumpToTop();
    screen.tap("button");
    EXPECT_EQ(clicks, 1);
}

TEST(Touches, LiftedCardStopsTheListBehindIt) {
    EmptyScreen screen;
    auto& list = listOfRows(screen, 10);
    auto& card = screen.widget("row1");
    card.onTouch([&](Touch phase, const Finger&) { card.setSwallows(phase == Touch::moved); });

    const float before = list.offset().y;
    screen.press({300, 250}).frame().move({300, 290}).frame().move({300, 390}).frame().release().frame();
    EXPECT_EQ(list.offset().y, before);
}

TEST(Touches, TwoFingersPinch) {
    EmptyScreen screen;
    std::map<int, Vec> fingers;
    float widest = 0;
    screen.area("map", {0, 0, 1334, 750}).onTouch([&](Touch, const Finger& finger) {
        fingers[finger.id] = finger.point;
        if (fingers.size() == 2) widest = std::max(widest, (fingers[1] - fingers[0]).length());
    });
    screen.pinch({600, 400}, 100, 500);
    EXPECT_NEAR(widest, 500, 1);
}

// A surface that follows its `onTouch` and `onZoom` keeps what is under each finger there.
TEST(Touches, TwoFingersMoveAndZoomASurface) {
    EmptyScreen screen;
    auto& map = screen.area("map", {0, 0, 1334, 750});
    auto& city = map.add(make<Button>());
    city.setSize({100, 100});
    city.setPosition({600, 400});
    int clicks = 0;
    city.onClick([&] { ++clicks; });
    Vec corner;
    float scale = 1;
    map.onTouch([&](Touch phase, const Finger& finger) {
        if (phase == Touch::moved) corner = corner + finger.point - finger.last;
    });
    map.onZoom([&](float times, Vec around) {
        scale *= times;
        corner = around + (corner - around) * times;
    });

    screen.press({600, 400}, 0).frame().press({700, 400}, 1).frame();
    const Vec under0{600, 400}, under1{700, 400};
    screen.move({500, 300}, 0).move({800, 300}, 1).frame();
    EXPECT_NEAR(scale, 3, .01);
    EXPECT_NEAR((corner + under0 * scale - Vec{500, 300}).length(), 0, 1);
    EXPECT_NEAR((corner + under1 * scale - Vec{800, 300}).length(), 0, 1);

    const Vec before = corner;
    screen.release(0).frame().move({700, 300}, 1).frame();
    EXPECT_EQ(corner, before) << "one finger is left";
    screen.press({500, 300}, 0).frame().move({600, 300}, 0).frame();
    EXPECT_NEAR(scale, 1.5, .01);
    screen.release(0).release(1).frame();
    EXPECT_EQ(clicks, 0);

    SDL_Event wheel{};
    wheel.type = SDL_MOUSEWHEEL;
    wheel.wheel.preciseY = 1;
    wheel.wheel.mouseX = 200;
    wheel.wheel.mouseY = 150;
    SDL_PushEvent(&wheel);
    const Vec point{200, 600}, there = (point - corner) * (1 / scale);
    const float zoomed = scale;
    screen.frame();
    EXPECT_GT(scale, zoomed);
    EXPECT_NEAR((corner + there * scale - point).length(), 0, 1);
}

// In a slow frame, the first one has moved far by then.
TEST(Touches, ASecondFingerZoomsFromWhereTheFirstOneIsNow) {
    EmptyScreen screen;
    auto& map = screen.area("map", {0, 0, 1334, 750});
    float scale = 1;
    map.onZoom([&](float times, Vec) { scale *= times; });
    screen.press({100, 400}, 0).frame();
    screen.move({600, 400}, 0).press({700, 400}, 1).frame();
    EXPECT_EQ(scale, 1);
}

// The picture keeps its proportions, and a tap hits what is under it.
TEST(Touches, HitTheirMarkInAResizedWindow) {
    EmptyScreen screen;
    std::string heard;
    listen(screen.area("area", {1234, 0, 100, 100}), heard);
    auto* window = SDL_RenderGetWindow(Canvas::device());
    SDL_SetWindowSize(window, 800, 900);  // half as large, and far too high
    screen.frame();
    for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
        SDL_Event click{};
        click.type = type;
        click.button.button = SDL_BUTTON_LEFT;
        click.button.state = type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
        click.button.x = 780;
        click.button.y = 450 + 215;
        SDL_PushEvent(&click);
    }
    screen.frame();
    SDL_SetWindowSize(window, 1334, 750);
    screen.frame();
    EXPECT_EQ(heard, "be!");
}

// Even if it is back before the finger lifts.
TEST(Touches, WidgetThatLeftOrHidDuringATouchIsNotClicked) {
    EmptyScreen screen;
    const std::function<void(Node&)> leaves[] = {[](Node& area) { area.detach(); }, [](Node& area) { area.hide(); },
                                                 [&](Node& area) {
                                                     area.parent()->hide();
                                                     screen.frame();
                                                     area.parent()->show();
                                                 }};
    for (const auto& leave : leaves) {
        std::string heard;
        auto& ground = screen.put("ground", make<Node>());
        auto& area = ground.add(make<Panel>(Size{100, 100}));
        area.setTouchable(true);
        const auto kept = area.shared_from_this();
        listen(area, heard);
        screen.press({50, 50}).frame();
        leave(area);
        screen.release().frame();
        EXPECT_EQ(heard, "bc");
        ground.remove();
        screen.wait(.4f);
    }
}

TEST(Touches, WidgetDisabledDuringATouchIsNotClicked) {
    EmptyScreen screen;
    int clicks = 0;
    auto& area = screen.area("area", {0, 0, 100, 100});
    area.onClick([&] { ++clicks; });
    screen.press({50, 50}).frame();
    area.setTouchable(false);
    screen.release().frame();
    EXPECT_EQ(clicks, 0);
}

TEST(Touches, ScreenMayChangeInTheMiddleOfAClick) {
    EmptyScreen screen;
    auto& list = listOfRows(screen, 3);
    int clicks = 0;
    for (const char* row : {"row0", "row1"})
        screen.widget(row).onClick([&] {
            ++clicks;
            Stage::show(make<Node>());
        });
    screen.widget("row2").onClick([&] { list.removeChildren(); });
    screen.tap("row2");
    EXPECT_FALSE(screen.sees("row0"));

    listOfRows(screen, 3);
    screen.widget("row1").onClick([&] { Stage::show(make<Node>()); });
    screen.tap("row1");
    EXPECT_FALSE(screen.sees("list"));
}

TEST(Touches, ClickListenerMayReplaceItself) {
    EmptyScreen screen;
    std::string heard;
    auto& area = screen.area("area", {0, 0, 100, 100});
    area.onClick([&] {
        area.onClick([&] { heard += "second"; });
        heard += "first ";
    });
    screen.tap("area").tap("area");
    EXPECT_EQ(heard, "first second");
}

TEST(Touches, WheelScrollsTheListUnderTheMouse) {
    EmptyScreen screen;
    auto& list = listOfRows(screen, 10);
    SDL_Event wheel{};
    wheel.type = SDL_MOUSEWHEEL;
    wheel.wheel.preciseY = -1;
    wheel.wheel.mouseX = 300;
    wheel.wheel.mouseY = 500;
    const float before = list.offset().y;
    SDL_PushEvent(&wheel);
    screen.frame();
    EXPECT_GT(list.offset().y, before);
}

// The robot must refuse what a person couldn't do, and tell why.
TEST(Robot, RefusesWhatIsOutOfReach) {
    EmptyScreen screen;
    screen.area("covered", {0, 0, 100, 100});
    screen.area("veil", {0, 0, 500, 500});
    screen.area("hidden", {600, 0, 100, 100}).hide();
    screen.area("gone", {2000, 0, 100, 100});
    listOfRows(screen, 10).jumpToTop();

    const std::pair<const char*, const char*> cases[] = {{"covered", "veil lies over it"},
                                                         {"hidden", "it is hidden"},
                                                         {"gone", "off the screen"},
                                                         {"row9", "scrolled out of sight"},
                                                         {"nothing", "there is no nothing"}};
    for (const auto& [name, why] : cases) EXPECT_THAT(errorOf([&] { screen.tap(name); }), HasSubstr(why));
}

TEST(Robot, TapsTheForemostOfOneNameAndTheFirstOfAList) {
    EmptyScreen screen;
    std::vector<std::string> tapped;
    for (const char* dialog : {"behind", "front"}) {
        auto& close = screen.area(dialog, {0, 0, 500, 500}).add(make<Button>());
        close.setName("btn_close");
        close.setCaption("關閉");
        close.setSize({80, 40});
        close.setPosition({dialog == std::string("front") ? 100.f : 300.f, 100});
        close.onClick([&tapped, dialog] { tapped.push_back(dialog); });
    }
    screen.tap("btn_close").tap("關閉").tap("front/btn_close");
    EXPECT_THAT(tapped, ElementsAre("front", "front", "front"));
    EXPECT_THAT(errorOf([&] { screen.tap("behind/btn_close"); }), HasSubstr("front lies over it"));
}

TEST(Touches, TheSecondOfTwoHastyTapsHitsNothingElse) {
    EmptyScreen screen;
    std::string heard;
    listen(screen.area("below", {0, 0, 200, 200}), heard);
    auto& question = screen.area("question", {0, 0, 200, 200});
    question.onClick([&] { question.hide(); });
    screen.tapAt({100, 100}).tapAt({100, 100});
    EXPECT_EQ(heard, "");
    screen.wait(.3f).tapAt({100, 100});
    EXPECT_EQ(heard, "be!");
}

TEST(Touches, AnImpatientTapHitsNothingElseWhenItsTargetLeavesAtLast) {
    EmptyScreen screen;
    std::string heard;
    listen(screen.area("below", {0, 0, 200, 200}), heard);
    auto& question = screen.area("question", {0, 0, 200, 200});
    screen.tapAt({100, 100}).wait(1);
    SecondTap::leaves(question);
    question.hide();
    screen.wait(.1f).tapAt({100, 100});
    EXPECT_EQ(heard, "");
    screen.wait(.4f).tapAt({100, 100});
    EXPECT_EQ(heard, "be!");
}
