#include "game/scene/SceneMain.h"
#include "game/story/DlgGameOverEvent.h"
#include "tests/GameTest.h"

namespace {
struct Story : GameTest {
    void tell(int scene, int office = 0) {
        the<SceneMain>().showDialog<DlgGameOverEvent>(
            scene, [this] { ++ends; }, office);
        robot.frame();
    }
    std::string line() { return robot.read("text_role"); }

    int ends = 0;
};
}  // namespace

TEST_F(Story, GoesOnLineByLineToItsEnd) {
    tell(1);
    EXPECT_EQ(line(), "烽煙初散，城頭換上了新的旗幟。");
    EXPECT_FALSE(robot.sees("img_role")) << "nobody speaks";
    for (int i = 0; i < 3; ++i) robot.tap("node_border").wait(.3f);
    EXPECT_EQ(line(), "「得其半者得一城，得其全者得天下。」可惜只有一半。另一半，該不會也拿去墊鍋了？");
    EXPECT_TRUE(robot.sees("img_role"));
    robot.tap("node_border");
    EXPECT_FALSE(robot.sees("text_role"));
    EXPECT_EQ(ends, 1);
}

TEST_F(Story, TellsOfAnOfficeFirst) {
    tell(1, 3);
    EXPECT_EQ(line(), "恭喜主公！朝廷論功行賞，賜下新的官印。");
    for (int i = 0; i < 3; ++i) robot.tapAt({300, 400});
    EXPECT_EQ(line(), "幾日後...");
    robot.tap("node_border");
    EXPECT_EQ(line(), "烽煙初散，城頭換上了新的旗幟。");
}

TEST_F(Story, SpeakersOnEitherSideLookIntoThePicture) {
    const auto looksRight = [this] { return robot.widget("img_role").scale().x > 0; };
    tell(1, 3);
    EXPECT_TRUE(looksRight()) << "the advisor, on the left";
    robot.tap("node_border").wait(1);
    EXPECT_FALSE(looksRight()) << "the lord, on the right";
}

TEST_F(Story, ChangesItsPlace) {
    const auto place = [this] { return dynamic_cast<Image&>(robot.widget("img_scenery")).picture(); };
    tell(5, 3);
    EXPECT_EQ(place(), "resources/bg/ending_won.jpg") << "offices are given at court";
    for (int i = 0; i < 4; ++i) robot.tap("node_border").wait(1);
    EXPECT_EQ(place(), "resources/story/road.jpg");
}

// Its `over` has to run whichever way it ends.
TEST_F(Story, EndsInEveryWay) {
    tell(1);
    robot.tap("btn_skip");
    EXPECT_EQ(ends, 1);
    tell(1);
    the<SceneMain>().closeAllDialog();
    EXPECT_EQ(ends, 2);
    tell(99);  // there is no such scene
    EXPECT_FALSE(robot.sees("text_role"));
    EXPECT_EQ(ends, 3);
}
