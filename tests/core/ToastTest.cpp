#include "core/toast.h"

#include "engine/RichText.h"
#include "engine/Stage.h"
#include "tests/GameTest.h"

namespace {
std::vector<RichText*> entries() {
    std::vector<RichText*> found;
    for (const auto& child : Stage::scene().childByTag(9988)->find("pnl_node")->children())
        if (auto* text = dynamic_cast<RichText*>(child.get())) found.push_back(text);
    return found;
}

RteList wide(const std::string& text) { return {{text, 24}}; }
}  // namespace

using Toast = GameTest;

TEST_F(Toast, TheNextOneReplacesItAndItIsGoneSoon) {
    showTextTip("甲");
    robot.wait(.5f);
    showTextTip("乙");
    EXPECT_FALSE(robot.sees("甲"));
    robot.wait(1.2f);
    EXPECT_TRUE(robot.sees("乙"));
    robot.wait(.3f);
    EXPECT_FALSE(robot.sees("乙"));
}

TEST_F(Toast, ASentenceStaysUntilItIsRead) {
    const std::string sentence = "擁有30位武將後開啟武將隊列，可自訂武將排序";
    showTextTip(sentence);
    robot.wait(2.4f);
    EXPECT_TRUE(robot.sees(sentence));
    robot.wait(.3f);
    EXPECT_FALSE(robot.sees(sentence));
}

TEST_F(Toast, NarrowEntriesShareALineAndWideOnesHaveTheirOwn) {
    showRichtextTip({wide("金"), wide("銀"), wide("這一行字很長，長得必須獨自佔用一整行"), wide("銅")});
    const auto shown = entries();
    ASSERT_EQ(shown.size(), 4u);
    EXPECT_EQ(shown[0]->position().y, shown[1]->position().y);
    EXPECT_LT(shown[0]->position().x, shown[1]->position().x);
    EXPECT_GE(shown[2]->position().y, shown[1]->position().y + shown[1]->height());
    EXPECT_GE(shown[3]->position().y, shown[2]->position().y);
}

TEST_F(Toast, AnEmptyOneLeavesTheLastOneOnTheScreen) {
    showTextTip("甲");
    showRichtextTip({});
    EXPECT_TRUE(robot.frame().sees("甲"));
}
