#include "game/scene/moveCards.h"

#include <gmock/gmock.h>

#include "engine/Stage.h"
#include "game/scene/fillList.h"
#include "tests/GameTest.h"

namespace {
using testing::ElementsAre;

// Places in a list, three side by side and three lines and a half in sight; 0 is an empty one.
struct MoveCards : GameTest {
    MoveCards() {
        list.setPosition({100, 100});
        draw();
    }

    void draw() {
        fillList(list, "DlgServerSelectItem.csb", int(places.size()), [this](const Ui& row, int i) {
            row.label("lb_sname").setText(std::to_string(places[size_t(i)]));
            row["btn_click"].setTouchable(false);
            put(row["panel"], i);
        });
    }
    Vec at(int place) { return list.toScene({122 + 243.f * float(place % 3), 228 - 76.f * float(place / 3)}); }
    // All cards but those in the air.
    int seen() {
        int count = 0;
        for (const auto& row : list.content().children())
            if (row->visible()) count += Ui(*row).has("panel") && Ui(*row)["panel"].shows();
        return count;
    }
    Robot& lift(int place) { return robot.press(at(place)).wait(.6f); }
    void carry(int from, Vec to) { lift(from).move(to).frame().release().wait(.5f); }

    std::vector<int> places{1, 2, 3, 4, 0, 6}, tapped;
    bool refuses = false;
    std::function<void(Widget&, int)> put = moveCards({
        .at = [this](int i) { return i < int(places.size()) ? places[size_t(i)] : 0; },
        .swap =
            [this](int from, int to) {
                if (refuses || to == CardMoves::nowhere) return false;
                std::swap(places[size_t(from)], places[size_t(to)]);
                draw();
                return true;
            },
        .tapped = [this](int i) { tapped.push_back(i); },
    });
    ScrollView& list = Stage::scene().add(make<ScrollView>(Size{730, 266}), 2000);
};
}  // namespace

TEST_F(MoveCards, HoldingLiftsMovingScrollsAndAShortTouchTaps) {
    places.resize(60, 7);
    draw();
    const auto before = places;
    robot.tapAt(at(1));
    EXPECT_THAT(tapped, ElementsAre(1));
    const float top = list.offset().y;
    robot.drag(at(6), at(6) + Vec{0, 60});
    EXPECT_GT(list.offset().y, top + 30);
    robot.press(at(6)).move(at(6) + Vec{15, 0}).wait(1).release().wait(.5f);  // too wide for a tap, too early to lift
    EXPECT_EQ(places, before);
    list.jumpToTop();
    lift(0).release().wait(.5f);
    EXPECT_THAT(tapped, ElementsAre(1));
    EXPECT_EQ(list.offset().y, top);
}

TEST_F(MoveCards, ACardGoesToWhereItIsLetGo) {
    carry(0, at(2));
    EXPECT_THAT(places, ElementsAre(3, 2, 1, 4, 0, 6));
    carry(0, at(4));  // an empty place
    EXPECT_THAT(places, ElementsAre(0, 2, 1, 4, 3, 6));
    carry(0, at(1));  // nobody is there to be lifted
    EXPECT_THAT(places, ElementsAre(0, 2, 1, 4, 3, 6));
    carry(1, at(5) + Vec{60, -120});  // beside the last
    EXPECT_THAT(places, ElementsAre(0, 6, 1, 4, 3, 2));
    refuses = true;
    carry(1, at(2));
    EXPECT_THAT(places, ElementsAre(0, 6, 1, 4, 3, 2));
}

TEST_F(MoveCards, BehindAllOthersACardBecomesTheLast) {
    carry(0, at(6));  // in a line of its own
    EXPECT_THAT(places, ElementsAre(6, 2, 3, 4, 0, 1));
    places = {1, 2, 3, 4};
    draw();
    carry(0, at(5));  // below the third
    EXPECT_THAT(places, ElementsAre(4, 2, 3, 1));
}

TEST_F(MoveCards, ACardIsSeenInOnePlaceAtATime) {
    lift(1);
    EXPECT_EQ(seen(), 5);
    robot.release().wait(.5f);  // where it was
    EXPECT_THAT(places, ElementsAre(1, 2, 3, 4, 0, 6));
    EXPECT_EQ(seen(), 6);
    lift(1).move(at(3)).frame().release().frame();
    EXPECT_EQ(seen(), 4);
    robot.wait(.5f);
    EXPECT_THAT(places, ElementsAre(1, 4, 3, 2, 0, 6));
    EXPECT_EQ(seen(), 6);
}

TEST_F(MoveCards, AtTheBorderTheListMovesOnUnderTheCard) {
    places.resize(90);
    draw();
    lift(0).move(at(0) + Vec{0, -200});
    robot.waitUntil([&] { return list.offset().y == 0; }, "the list's end");
    robot.release().wait(.5f);
    EXPECT_EQ(places[0], 0);
    EXPECT_EQ(std::ranges::count(places, 1), 1);
    EXPECT_GT(std::ranges::find(places, 1) - places.begin(), 80);
}

TEST_F(MoveCards, ACardThatIsGoneMeanwhileIsLetGo) {
    lift(0);
    places = {5, 2};
    draw();
    robot.move(at(1)).frame().release().wait(.5f);
    EXPECT_THAT(places, ElementsAre(5, 2));
    lift(1);
    places = {5};
    draw();
    robot.wait(.1f);
    EXPECT_EQ(list.parent()->children().back().get(), &list);  // nothing flies over it any more
    robot.release();
    lift(0);
    list.removeChildren();  // and all of them
    robot.move(at(1)).frame().release().wait(.5f);
    EXPECT_THAT(places, ElementsAre(5));
}

TEST_F(MoveCards, ASecondFingerLiftsAndTapsNothing) {
    lift(0);
    robot.press(at(1), 1).wait(.6f).release(1).press(at(1), 1).frame().release(1);
    robot.move(at(2)).frame().release().wait(.5f);
    EXPECT_THAT(places, ElementsAre(3, 2, 1, 4, 0, 6));
    EXPECT_TRUE(tapped.empty());
}
