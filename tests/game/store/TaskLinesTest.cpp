#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/Tasks.h"
#include "game/store/words/taskLines.h"

#include "game/store/Story.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/GameMode.h"
#include "tests/GameTest.h"

namespace {
struct TaskLinesOf : GameTest {
    TaskLinesOf() {
        the<ConfigData>().initDataLocal();
        the<RoleState>().uinfo = {.uid = 1, .office = 3, .mode = GameMode::NORMAL, .rid = 1};
        the<Tasks>().taskInfo.mainTask = {{1, 1, 1}, {2, 1, 1}, {3, 0, 0}, {4, 0, 0}};
        the<Tasks>().taskInfo.dailyTask.dailyMedal = {{1}};
        the<Tasks>().taskInfo.officeTask = {{5, 0, 0}};
    }
    std::vector<std::string> texts() {
        std::vector<std::string> all;
        for (const auto& line : taskLines().lines) all.push_back((line.done ? "+" : "") + line.text);
        return all;
    }
    using Texts = std::vector<std::string>;
};
}  // namespace

TEST_F(TaskLinesOf, TellWhatComesNext) {
    EXPECT_EQ(texts(), (Texts{"開墾農田", "功勳 0/60", "累計殲滅50000名士兵"}));
    EXPECT_FALSE(taskLines().claimable);

    the<Bag>().items.add({8, 75});
    EXPECT_EQ(texts()[1], "+功勳 60/60");
    EXPECT_TRUE(taskLines().claimable);

    the<RoleState>().uinfo.office = 1;
    EXPECT_EQ(texts(), (Texts{"開墾農田", "累計殲滅50000名士兵"}));
    the<RoleState>().uinfo.mode = GameMode::EMPEROR;
    EXPECT_EQ(texts(), Texts{"開墾農田"});
}

TEST_F(TaskLinesOf, TheLastLineIsForWhatMattersMost) {
    the<Tasks>().taskInfo.growTask = {{1, 0, 0}, {3, 0, 0}};
    EXPECT_EQ(texts()[2], "安居樂業");
    the<Story>().task = {.taskid = 1, .finish = 1};
    the<RoleState>().uinfo.winTimes = 9;
    EXPECT_EQ(texts()[2], "安居樂業") << "the story isn't known yet";
    the<RoleState>().uinfo.winTimes = 10;
    EXPECT_EQ(texts()[2], "+古玉之謎");
    EXPECT_EQ(texts().size(), 3u);
}

TEST_F(TaskLinesOf, ATaskAboutCitiesCountsOrNamesThem) {
    the<Tasks>().taskInfo.officeTask = {{2, 0, 0}};
    for (int cid = 1; cid <= 5; ++cid) the<Cities>().citysInfo.add({.cid = cid, .uid = cid > 2 ? 1 : 7});
    EXPECT_EQ(texts()[2], "同時佔領20座城池 3/20");
    the<Tasks>().taskInfo.officeTask = {{4, 0, 0}};
    EXPECT_EQ(texts().size(), 2u) << "nobody knows where the player is";
    the<Lords>().rolesInfo.add({.uid = 1, .area = 2});
    EXPECT_EQ(texts()[2], "攻佔成都或鄴城");
}
