#include "game/scene/fillList.h"

#include <gmock/gmock.h>

#include <algorithm>

#include "engine/Stage.h"
#include "tests/GameTest.h"

namespace {
// A list of servers, each row with its number: three side by side, and three lines and a half in sight.
struct FillList : GameTest {
    FillList() { list.setPosition({100, 100}); }

    void fill(int count, int atOnce = 1000) {
        const auto draw = [this](const Ui& row, int i) {
            ++drawn;
            row.label("lb_sname").setText(std::to_string(i));
        };
        fillList(list, "DlgServerSelectItem.csb", count, draw, atOnce);
    }
    // What stands in the list from the top left on, and shows.
    std::vector<std::string> seen() {
        std::vector<std::string> all;
        for (int i = 0; i < 1000; ++i)
            if (robot.sees("list/" + std::to_string(i))) all.push_back(std::to_string(i));
        return all;
    }

    ScrollView& list = []() -> ScrollView& {
        auto& view = Stage::scene().add(make<ScrollView>(Size{730, 266}), 2000);
        view.setName("list");
        return view;
    }();
    int drawn = 0;
};
using testing::ElementsAre;
}  // namespace

TEST_F(FillList, HundredsOfRowsCostNoMoreThanThoseInSight) {
    fill(900);
    EXPECT_EQ(seen().front(), "0");
    EXPECT_LE(drawn, 20);
    list.jumpToBottom();
    EXPECT_EQ(seen().back(), "899");
    EXPECT_LE(drawn, 40);
    list.jumpToTop();
    EXPECT_EQ(seen().front(), "0");
}

TEST_F(FillList, ScrollingShowsEveryRowInOrder) {
    fill(100);
    std::vector<std::string> passed = seen();
    for (int i = 0; i < 200; ++i) {
        list.setOffset({0, list.offset().y + 13});
        for (const auto& number : seen())
            if (!std::ranges::count(passed, number)) passed.push_back(number);
    }
    EXPECT_EQ(passed.size(), 100);
    EXPECT_TRUE(std::ranges::is_sorted(passed, {}, [](const auto& number) { return std::stoi(number); }));
}

TEST_F(FillList, ItStaysWhereItIsWhenRowsComeAndGo) {
    fill(90);
    list.setOffset({0, list.offset().y + 760});  // ten lines
    const auto before = seen();
    EXPECT_EQ(before.front(), "30");
    fill(91);
    EXPECT_EQ(seen(), before);
    fill(60);
    EXPECT_EQ(seen(), before);
    fill(4);
    EXPECT_THAT(seen(), ElementsAre("0", "1", "2", "3"));
    fill(0);
    EXPECT_TRUE(seen().empty());
}

TEST_F(FillList, SlowRowsAreDrawnAFewPerFrame) {
    fill(100, 3);
    EXPECT_THAT(seen(), ElementsAre("0", "1", "2"));
    list.jumpToBottom();
    robot.wait(.3f);
    EXPECT_EQ(seen().back(), "99");
    EXPECT_GE(seen().size(), 9u);
    fill(1, 3);
    robot.wait(.3f);
    EXPECT_THAT(seen(), ElementsAre("0"));
}

TEST_F(FillList, AListAcrossFillsFromTheLeft) {
    list.setDirection(ScrollView::Direction::horizontal);
    list.setSize({800, 76});
    fill(20);
    EXPECT_THAT(seen(), ElementsAre("0", "1", "2", "3"));
    list.jumpToRight();
    EXPECT_EQ(seen().back(), "19");
}
