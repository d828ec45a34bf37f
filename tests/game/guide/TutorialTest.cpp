#include "game/endings/DlgGameOver.h"
#include "game/store/Generals.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/recruiting.h"
#include "game/store/marches.h"
#include "game/store/news.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "tables/Connection.h"
#include "tests/game/guide/Newcomer.h"
#include "tests/game/map/OnMap.h"

// As a patch does, which may bring steps of kinds that the package has none of.
static void changeSteps(const std::string& sql) {
    stepsOf(1);                           // there is a copy now
    the<Config>().GAME_IS_DEBUG = false;  // and it isn't replaced by the package's
    Connection(the<Config>().DOWNLOAD_PATH + "res/db/k47.db").query(sql);
}

TEST(Tutorial, LeadsANewPlayerByTapsToTheFirstVictoryAndOn) {
    Newcomer player;
    player.learn();
    EXPECT_EQ(player.ended(), 12);
    EXPECT_EQ(player.me().role().guideStep, 12);
    EXPECT_FALSE(player.learns());
}

TEST(Tutorial, AnInterruptedGuideResumesWhereItCan) {
    const std::tuple<int, int, bool> cases[] = {{0, 0, true}, {1, 1, true}, {2, 3, true}, {4, 9, false}, {8, 9, false}};
    for (const auto& [left, settled, goesOn] : cases) {
        SCOPED_TRACE(left);
        Newcomer player;
        player.enter().followUntil(left);
        player.follow().enter();
        EXPECT_EQ(player.ended(), settled);
        EXPECT_EQ(player.learns(), goesOn);
        EXPECT_EQ(player.me().role().guideStep, settled);
    }
}

TEST(Tutorial, ARecordFromBeforeTheLastLessonDoesNotKeepTheNextOneAway) {
    Newcomer player;
    player.me().role().guideStep = 9;
    player.enter();
    player.me().push("Role@upInfo", {{"guideStep", 8}});
    player.settle();
    practice::give(player.room(), tutorialRoom::firstPrize, player.me().uid);
    player.wait(1);
    EXPECT_TRUE(player.learns());
}

TEST(Tutorial, TheNextButtonIsThereAfterComingBack) {
    Newcomer player;
    player.me().role().guideStep = 10;
    player.enter().wait(.5f);
    player.follow();
    EXPECT_TRUE(player.sees("btn_common")) << "the recruiting hall";

    player.me().role().guideStep = 12;
    player.enter();
    EXPECT_TRUE(player.reaches("btn_shop")) << "his next task sends him there";
}

// What she would ask for can't be touched now.
TEST(Tutorial, TheAdvisorIsSilentDuringALesson) {
    Newcomer player;
    player.me().role().guideStep = 10;
    player.enter().wait(.5f);
    ASSERT_TRUE(player.learns() && player.sees("img_halo1"));
    EXPECT_FALSE(player.sees("pnl_xiaoyu/Text_yuTip"));
    EXPECT_TRUE(player.sees("pnl_xybs"));
    the<DlgGuide>().onClose();
    EXPECT_TRUE(player.frame().sees("pnl_xiaoyu/Text_yuTip"));
}

TEST(Tutorial, TheShopIsShownHoweverSoonTheTasksAreClosed) {
    Newcomer player;
    player.me().role().guideStep = 9;
    auto& tasks = player.me().the<practice::Belongings>().tasks.mainTask;
    for (auto& task : tasks) task.finish = task.taskid <= 11, task.fetch = task.taskid < 11;
    player.enter();
    player.me().role().guideStep = the<RoleState>().uinfo.guideStep = 12;
    player.tap("btn_task").waitFor("btn_finish").wait(.5f);
    player.tap("btn_finish").tap("btn_close");
    player.settle().wait(1);
    player.follow();
    EXPECT_TRUE(player.sees("btn_refresh")) << "the shop";
    EXPECT_EQ(player.me().role().guideStep, 13);
}

TEST(Tutorial, WhatItPointsAtMayBeGoneWithoutTrappingAnybody) {
    Newcomer player;
    player.enter().followUntil(4);
    ASSERT_TRUE(player.sees("btn_attack"));
    tell(CentreOn{10051});  // its menu closes
    player.wait(1);
    EXPECT_FALSE(player.reaches("btn_bag"));
    player.wait(2);
    EXPECT_TRUE(player.reaches("btn_bag")) << "he finds the way himself";
    tapCity(player, 10051);
    player.wait(.5f);
    EXPECT_EQ(player.ended(), 4);
    player.follow();
    EXPECT_EQ(player.ended(), 5);
}

TEST(Tutorial, SkippingEndsAGuideAsIfItHadBeenRead) {
    Newcomer player;
    player.enter();
    for (int guide = 1; guide <= 9; ++guide) {
        player.tap("btn_skip");
        player.settle();
        EXPECT_EQ(player.me().role().guideStep, guide);
    }
    EXPECT_FALSE(player.learns());
    EXPECT_TRUE(player.reaches("btn_bag"));
}

TEST(Tutorial, SkippedLessonsLeaveWhatTheNextOneNeeds) {
    for (int skipped = 1; skipped < 9; ++skipped) {
        SCOPED_TRACE(skipped);
        Newcomer player;
        player.enter();
        for (int guide = 1; guide <= skipped; ++guide) {
            player.tap("btn_skip");
            player.settle().wait(.5f);
        }
        player.followUntil(9);
        EXPECT_EQ(player.ended(), 9);
        EXPECT_FALSE(player.learns());
        const auto& marches = the<Roads>().roomTeams;
        EXPECT_TRUE(std::ranges::any_of(
            marches, [](const auto& march) { return march.second.tarcid == tutorialRoom::firstPrize; }));
    }
}

TEST(Tutorial, ATapAtTheFootOfACitysFrameMeansTheCity) {
    Newcomer player;
    player.enter().followUntil(1);
    player.waitFor("img_halo1");
    player.tapAt(player.widget("pnl_hole").toScene({5, 5})).waitFor("btn_intocity");
}

TEST(Tutorial, ALessonThatIsSkippedBeforeTheLevysNewsHasComeStaysUntilThen) {
    Newcomer player;
    player.enter().followUntil(5);
    auto& late = player.server().world.the<practice::Delivery>().pushesLate;
    late = 3;
    player.tap("btn_skip").waitUntil([&] { return player.ended() == 6; }, "the next lesson");
    late = 0;
    player.wait(.5f).tap("btn_skip").wait(.5f);
    EXPECT_TRUE(player.sees("img_halo1")) << "he is shown where to go on";
    const auto haveSoldiers = [] {
        return std::ranges::any_of(the<Generals>().generalsInfo,
                                   [](const auto& one) { return one.second.armynum > 0; });
    };
    player.waitUntil(haveSoldiers, "the levy").tap("btn_skip");
    player.settle();
    EXPECT_EQ(player.ended(), 7);
    player.followUntil(9);
    EXPECT_EQ(player.ended(), 9);
}

// The second tap finds all done already, before the answer to the first one has come.
TEST(Tutorial, OneDeedEndsOneStep) {
    Newcomer player;
    player.enter().followUntil(5);
    player.server().world.the<practice::Delivery>() = {.answersLate = 1};
    player.tap("btn_DI").waitUntil([&] { return player.reaches("btn_DI"); }, "the first push").tap("btn_DI");
    player.wait(2);
    EXPECT_EQ(player.ended(), 6);
    EXPECT_TRUE(player.reaches("btn_march"));
}

TEST(Tutorial, TheSecondOfTwoHastyTapsSkipsNoWords) {
    Newcomer player;
    player.enter();
    while (!player.sees("btn_build11")) player.follow();
    const Vec button = player.aim("btn_build11");
    player.tapAt(button).waitFor("text_role", 5);
    const auto words = player.read("text_role");
    player.tapAt(button).wait(.5f);
    EXPECT_EQ(player.read("text_role"), words);
}

TEST(Tutorial, NobodyMissesHisFirstBattle) {
    Newcomer player;
    player.enter().followUntil(9);
    player.waitFor("img_halo1", 120);
    EXPECT_TRUE(player.reaches("btn_bag")) << "he is only invited";
    player.wait(12);  // has to read that first
    player.follow();
    EXPECT_TRUE(player.sees("pnl_battle"));
    player.wait(15);
    EXPECT_TRUE(player.sees("pnl_battle")) << "it has waited for him, and takes its time";
    player.waitForVictory().wait(2);
    EXPECT_TRUE(ownMarches().empty()) << "his army no longer fights once the city is his";
}

TEST(Tutorial, NobodyTapsAwayWhatIsJustBeingSaid) {
    Newcomer player;
    player.enter().followUntil(9);
    player.waitFor("text_role", 120);
    const auto words = player.read("text_role");
    player.tapAt({300, 500}).wait(.5f);
    EXPECT_EQ(player.read("text_role"), words);
    player.tapAt({300, 500}).wait(.5f);
    EXPECT_NE(player.read("text_role"), words);
}

TEST(Tutorial, ItsVictoryLeadsToTheFirstRealMatchWhateverWasBeingTaught) {
    for (const int taught : {1, 13}) {
        SCOPED_TRACE(taught);
        Newcomer player;
        player.me().role().guideStep = taught;
        player.enter().win(taught == 13);
        EXPECT_TRUE(player.reaches("btn_bag"));
    }
}

TEST(Tutorial, TheLordAndTheVerdictMakeRoomForWhoeverSpeaksOfTheVictory) {
    Newcomer player;
    player.me().role().guideStep = 13;
    player.enter().conquer();
    const auto expectShown = [&](int opacity) {
        for (const auto* widget : {"img_lord", "view_panel"})
            EXPECT_EQ(int(the<DlgGameOver>().ui[widget].opacity()), opacity) << widget;
    };
    player.waitFor("text_role").wait(.5f);
    expectShown(0);
    player.enter().waitFor("text_role").wait(.5f);  // he was interrupted, and hears it from the beginning
    expectShown(0);
    player.followUntil(14).wait(.5f);
    expectShown(255);
}

TEST(Tutorial, TheChestHoldsWhatIsSaidOfIt) {
    Newcomer player;
    player.enter();
    const auto silver = [] { return the<RoleState>().uinfo.ug; };
    const auto before = silver();
    player.followUntil(2);
    std::string told, counted;
    while (player.ended() < 3) {
        if (player.sees("text_role")) told = player.read("text_role"), counted = std::to_string(silver() - before);
        player.follow();
    }
    EXPECT_NE(told.find("銀兩" + counted), told.npos) << told;
}

TEST(Tutorial, TheFirstGeneralForGoldIsFree) {
    Newcomer player;
    player.enter();
    const Json call = {"General@recruit", Recruiting::free, 1, 1};
    EXPECT_FALSE(player.ask(call).is_null());
    EXPECT_TRUE(player.ask(call).is_null()) << "the next one takes its time";
}

TEST(Tutorial, AnArmyThatMayNotSetOutIsSentAgain) {
    Newcomer player;
    player.server().refuseOnce("Map@expedition");
    player.learn();
    EXPECT_EQ(player.ended(), 12);
}

TEST(Tutorial, TheLessonAboutArmsEndsWhereTheyAreChosen) {
    Newcomer player;
    player.logIn();
    player.me().role().office = 4;
    player.me().role().guideStep = 16;
    player.reachLobby().waitFor("btn_usemine").tap("btn_usemine");
    player.settle();
    player.followUntil(17);
    EXPECT_EQ(player.ended(), 17);
    EXPECT_TRUE(player.sees("btn_allArm"));
}

TEST(Tutorial, ASilentStepEndsWithWhatWasBegunBefore) {
    Newcomer player;
    player.enter();
    changeSteps("update cfg_guide set alert_visible = 0, auto = 0 where id = 1 and step = 1");
    changeSteps("update cfg_guide set click_area = 'btn_bag' where id = 1 and step = 2");
    the<SceneMain>().showDialogGuide<DlgGuide>(1);
    player.follow();
    EXPECT_FALSE(player.sees("img_halo1"));
    tell(StepDone{});
    player.wait(.5f);
    EXPECT_TRUE(player.sees("img_halo1"));
    EXPECT_FALSE(player.sees("text_role")) << "words would cover what is to be touched";
}

TEST(Tutorial, ALessonMayEndOnTheWayOutOfTheLobby) {
    Newcomer player;
    player.logIn();
    player.me().role().office = 4;
    player.me().role().guideStep = 16;
    player.reachLobby().waitFor("btn_usemine");
    changeSteps("delete from cfg_guide where id = 17 and step > 1");
    changeSteps("update cfg_guide set alert_visible = 0, auto = 0, click_area = 'btn_go' where id = 17");
    player.tap("btn_usemine");
    player.waitUntil([&] { return player.reaches("btn_read"); }, "the way to the rooms").tap("btn_read");
    player.waitFor("img_halo1");
    player.follow();
    EXPECT_EQ(player.me().role().guideStep, 17);
}
