
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/Tasks.h"
#include "game/store/answers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"
#include "game/story/DlgGameOverEvent.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "practice/rules/feats.h"
#include "practice/rules/tasks.h"
#include "tests/Guest.h"

namespace {
// A lord in a match, whose tasks the server takes for done.
struct Worker : Guest {
    Worker() { enterRoom().settle(); }

    TaskInfo& tasks() { return me().the<practice::Belongings>().tasks; }
    void finish(int mainTask) {
        auto& task = tasks().mainTask[size_t(mainTask - 1)];
        task.finish = 1;
        me().push("Task@mainTask", task);
        settle();
    }
    // Those before it are behind him.
    void reach(int mainTask) {
        for (auto& task : tasks().mainTask)
            if (task.taskid < mainTask) task.finish = task.fetch = 1;
        the<Tasks>().taskInfo = tasks();
    }
    void compareItems() {
        EXPECT_EQ(toJson(the<Bag>().items), ask({"Role@getItems"}));
        EXPECT_EQ(the<RoleState>().uinfo.ug, me().role().ug);
    }
    Worker& press(const std::string& button) {
        tap(button);
        settle().wait(.1f);
        return *this;
    }
    Worker& open() { return press("btn_task"); }
};
}  // namespace

TEST(Tasks, EachRewardIsFetchedOnceAndTheNextTaskFollows) {
    Worker player;
    player.finish(1);
    player.open().wait(.5f);
    const auto& data = the<ConfigData>().data;
    EXPECT_EQ(player.read("lb_count"), data.cfg_main_task.find(1)->name);
    player.server().refuseOnce("Task@fetchMainTask");
    player.press("btn_finish");
    EXPECT_FALSE(player.tasks().mainTask[0].fetch);
    player.tap("btn_close").wait(.5f);
    player.open().tap("btn_finish");
    player.settle().wait(1.5f);
    EXPECT_TRUE(player.tasks().mainTask[0].fetch);
    EXPECT_EQ(player.read("lb_count"), data.cfg_main_task.find(2)->name);
    EXPECT_FALSE(player.sees("btn_finish"));
    player.compareItems();
}

TEST(Tasks, AFetchedRewardIsRecordedWhicheverTabIsOpenByThen) {
    Worker player;
    player.finish(1);
    player.open();
    player.tap("btn_finish").tap("btn_task_medal");
    player.settle().wait(1);
    EXPECT_TRUE(the<Tasks>().taskInfo.mainTask[0].fetch);
    EXPECT_TRUE(the<Tasks>().taskInfo.dailyTask.dailyMedal.empty());
    player.compareItems();
}

// The server may tell late how things stood before.
TEST(Tasks, WhatWasFetchedStaysSo) {
    Worker player;
    player.finish(1);
    const auto before = player.tasks().mainTask[0];
    auto& delivery = player.server().world.the<practice::Delivery>();
    delivery.answersLate = 1;
    askForTasksAnew();
    player.frame();
    delivery.answersLate = 0;
    player.open().press("btn_finish");
    player.me().push("Task@mainTask", before);
    player.settle();
    EXPECT_TRUE(the<Tasks>().taskInfo.mainTask[0].fetch);
    player.wait(2);
    player.settle();
    EXPECT_TRUE(the<Tasks>().taskInfo.mainTask[0].fetch);
    player.compareItems();
}

// By then the next task's rewards lie there.
TEST(Tasks, TheRewardsThatFlyAreThoseThatWereFetched) {
    Worker player;
    player.reach(4);
    player.finish(4);
    player.open();
    constexpr const char *own = "pnl_back/1", *next = "pnl_back/8000";  // a pack of tactics, food
    EXPECT_TRUE(player.sees(own));
    player.tap("btn_finish");
    player.waitFor(next).wait(.1f);
    EXPECT_TRUE(player.sees(own));
    player.wait(1);
    EXPECT_FALSE(player.sees(own));
}

TEST(Tasks, MeritOpensOneBoxAfterTheOther) {
    Worker player;
    practice::did(player.me(), practice::Deed::conquers, 7);  // ten points each, beside those for coming
    player.settle();
    player.open();  // at what can be fetched
    for (const char* line : {"功勳達到 90/30", "功勳達到 90/60"}) {
        EXPECT_EQ(player.read("lb_count"), line);
        EXPECT_EQ(player.read("lb_state"), "已完成");
        player.press("btn_finish").wait(1);
    }
    EXPECT_EQ(player.read("lb_count"), "功勳達到 90/100");
    EXPECT_EQ(player.read("lb_state"), "未完成");
    EXPECT_FALSE(player.sees("btn_finish"));
    player.compareItems();
}

// A server may say no more than that a new day has begun.
TEST(Tasks, YesterdaysMeritOpensNoBoxToday) {
    Worker player;
    practice::did(player.me(), practice::Deed::conquers, 7);
    player.settle();
    player.me().the<practice::Belongings>().items.update({{"itemid", Item::merit}, {"amount", 0}});
    player.me().push("Task@resetDailyTask", true);
    player.settle();
    player.open().press("btn_task_medal");
    EXPECT_EQ(player.read("lb_count"), "功勳達到 0/30");
    EXPECT_FALSE(player.sees("btn_finish"));
}

TEST(Tasks, TheMatchsOwnPaysAtItsEndUnlessItWasFetched) {
    Worker player;
    player.tasks().officeTask = OfficeTask{.taskId = 3};
    EXPECT_LT(practice::settleOffice(player.me()), 0);
    practice::did(player.me(), practice::Deed::unites);
    EXPECT_EQ(practice::settleOffice(player.me()), 50);
    EXPECT_EQ(player.me().role().exp, 50);
    EXPECT_EQ(practice::settleOffice(player.me()), 0);
    EXPECT_EQ(player.me().role().exp, 50);
}

TEST(Tasks, OneOfTheStoryLeadsToItsSceneAndTheNext) {
    Worker player;
    practice::did(player.me(), practice::Deed::conquers, 5);
    const auto silver = player.me().role().ug;
    player.open().press("btn_task_story");
    EXPECT_EQ(player.read("lb_state"), "5/5");
    player.press("btn_finish");
    EXPECT_TRUE(the<SceneMain>().findDialog<DlgGameOverEvent>());
    EXPECT_EQ(player.me().role().ug, silver + 2 * 1500);
    player.tap("btn_skip").frame();
    EXPECT_EQ(the<RoleState>().uinfo.chapter, 2);
    player.compareItems();
}

TEST(Tasks, TabsAreThereForWhatAPlayerHas) {
    Worker player;
    player.open();
    EXPECT_TRUE(player.sees("btn_task_main") && player.sees("btn_task_medal") && player.sees("btn_task_office"));
    EXPECT_FALSE(player.sees("btn_task_grow")) << "no main task has been rewarded";
    player.tap("btn_close").frame();
    player.reach(14);
    player.me().role().office = the<RoleState>().uinfo.office = 1;
    player.open();
    EXPECT_TRUE(player.sees("btn_task_grow"));
    EXPECT_FALSE(player.sees("btn_task_main") || player.sees("btn_task_medal"));
}
