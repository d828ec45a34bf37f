#include "game/scene/stackLines.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "engine/Panel.h"

namespace {
struct StackLines : testing::Test {
    void add(float height) {
        auto line = make<Panel>();
        line->setSize({100, height});
        line->setName(std::to_string(++added));
        addLine(list, line, most);
    }
    const std::vector<Ref<Node>>& lines() const { return list.content().children(); }
    // Where a line's upper edge stands in the view.
    float edgeOf(const Node& line) const { return line.position().y + list.offset().y; }

    static constexpr size_t most = 20;
    ScrollView list{{100, 200}};
    int added = 0;
};
}  // namespace

TEST_F(StackLines, AFewStartAtTheTopAndTheOldestAreRemoved) {
    add(30);
    add(50);
    EXPECT_EQ(edgeOf(*lines()[0]), 200);
    EXPECT_EQ(edgeOf(*lines()[1]), 170);
    while (added < 25) add(30);
    EXPECT_EQ(lines().size(), most);
    EXPECT_EQ(lines().front()->name(), "6");
    list.jumpToBottom();
    EXPECT_EQ(edgeOf(*lines().back()), 30);
}

TEST_F(StackLines, TheLinesBeingReadStayInPlaceWhateverComesGoesOrGrows) {
    std::mt19937 dice(7);
    const auto height = [&] { return float(20 + dice() % 60); };
    while (added < 20) add(height());
    for (int event = 0; event < 1000; ++event) {
        // Somebody reads in the middle, so there is room to stay there.
        const float highest = list.inner().height - list.height();
        list.setOffset({0, -highest * .5f});
        const auto read = *std::ranges::find_if(lines(), [&](const auto& line) { return edgeOf(*line) <= 200.5f; });
        const float before = edgeOf(*read);
        if (dice() % 3) {
            add(height());
        } else {
            lines()[dice() % lines().size()]->setSize({100, height()});
            stackLines(list);
        }
        ASSERT_NEAR(edgeOf(*read), before, .1f) << "event " << event;
        float sum = 0;
        for (const auto& line : lines()) sum += line->height();
        ASSERT_NEAR(list.inner().height, std::max(sum, 200.f), .1f);
    }
}
