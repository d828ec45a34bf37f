#include "game/tasks/DlgAchievement.h"

#include "game/store/config/ConfigData.h"
#include "practice/Deeds.h"
#include "practice/Delivery.h"
#include "tests/Guest.h"

namespace {
struct Veteran : Guest {
    Veteran& open() {
        enterLobby();
        return press("btn_task_achieve");
    }
    Veteran& press(const std::string& button) {
        tap(button);
        settle().wait(.2f);
        return *this;
    }
};
}  // namespace

TEST(Achievements, StepsAndMilestonesAreFetchedInTurn) {
    Veteran player;
    practice::did(player.me(), practice::Deed::beats, 1000);
    practice::did(player.me(), practice::Deed::conquers, 30);
    player.open().press("btn_zhanGong");
    EXPECT_EQ(player.read("txt"), "40");  // three steps and one, ten points each
    for (int step = 0; step < 3; ++step) player.press("sv_zhanGong/btn");
    EXPECT_TRUE(player.sees("sv_zhanGong/已領取"));
    player.press("pnl_item_1/pnl_goods");
    EXPECT_TRUE(player.sees("pnl_item_1/img_flg"));
    player.compareAccounts();
    EXPECT_TRUE(player.ask({"Achievement@getAchievementPointsAward", 1}).is_null());
}

TEST(Achievements, ALateAnswerBringsNoRewardBack) {
    Veteran player;
    practice::did(player.me(), practice::Deed::beats, 1000);
    practice::did(player.me(), practice::Deed::conquers, 30);
    player.open().press("btn_zhanGong");
    auto& delivery = player.server().world.the<practice::Delivery>();
    delivery.answersLate = 1;
    player.me().push("Role@upInfo", {{"exp", 1}});  // the page asks how things stand
    player.wait(.2f);
    delivery.answersLate = 0;
    player.press("pnl_item_1/pnl_goods");
    player.wait(2);
    player.settle();
    EXPECT_TRUE(player.sees("pnl_item_1/img_flg"));
}

TEST(Achievements, AnOpenPageFollowsWhatIsAchieved) {
    Veteran player;
    player.open().press("btn_zhanGong");
    EXPECT_EQ(player.read("txt"), "0");
    practice::did(player.me(), practice::Deed::conquers, 30);
    player.waitUntil([&] { return player.read("txt") != "0"; }, "the points");
    EXPECT_TRUE(player.isLit("btn_zhanGong"));
}

TEST(Achievements, TheStorysPageTellsWhatOpensEachTask) {
    Veteran player;
    player.open().press("btn_plot");
    const auto& data = the<ConfigData>().data;
    EXPECT_TRUE(player.sees(data.cfg_achievement_story.find(1)->name));
    EXPECT_TRUE(player.sees("成就未開啟"));
    EXPECT_TRUE(player.sees("開啟條件：完成劇情“" + data.cfg_achievement_chapter.find(1, 2)->name + "”"));
}

// As it opens, the pages still have the rows of the last time, though the story was read at the end.
TEST(Achievements, APageThatWasLeftFarBelowDoesNoHarm) {
    Veteran player;
    player.open().press("btn_zhanGong");
    the<DlgAchievement>().ui.scroll("sv_zhanGong").jumpToBottom();
    player.wait(.2f);
    player.press("btn_plot").press("btn_close").press("btn_task_achieve");
    EXPECT_TRUE(player.sees("sv_zili/lb_name"));
}
