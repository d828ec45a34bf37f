#include "Achiever.h"

#include <gtest/gtest.h>

#include "game/store/records/achievements.h"
#include "game/store/records/stories.h"
#include "game/store/records/tasks.h"
#include "practice/Belongings.h"
#include "practice/rules/ends.h"
#include "practice/tables.h"

namespace {
using namespace practice;

constexpr int residence = 10'000, market = 20'000, farm = 30'000;
constexpr int shangyong = 10043, fangling = Achiever::fangling, liuBei = Achiever::liuBei;

struct Task {
    int id;
    void (*doing)(Achiever& lord);
    std::pair<Deed, int> before = {};  // what he has done already
};

void doAll(Achiever& lord, const std::vector<Task>& tasks, size_t all, const std::function<bool(int id)>& isDone) {
    EXPECT_EQ(tasks.size(), all) << "one can't be done";
    for (const auto& [id, doing, before] : tasks) {
        SCOPED_TRACE(id);
        EXPECT_FALSE(isDone(id));
        if (before.second) lord.hasDone(before.first, before.second);
        EXPECT_FALSE(isDone(id));
        doing(lord);
        EXPECT_TRUE(isDone(id));
    }
}

bool isFinished(const std::vector<TaskRecord>& tasks, int id) {
    return std::ranges::find(tasks, id, &TaskRecord::taskid)->finish;
}
}  // namespace

TEST(Goals, ANewLordReachesAllOfTheFirstOnesInTheTutorial) {
    Achiever lord;
    lord.learn();
    const std::vector<Task> tasks = {
        {1, [](Achiever& lord) { lord.build(residence); }},
        {2, [](Achiever& lord) { lord.build(market); }},
        {3, [](Achiever& lord) { lord.build(farm); }},
        {4, [](Achiever& lord) { lord.upgradeHall(); }},
        {5, [](Achiever& lord) { lord.lead(500); }},
        {6, [](Achiever& lord) { lord.conquer(nobody, shangyong); }},
        {7,
         [](Achiever& lord) {
             lord.ask({"General@upStar", liuBei});
         }},
        {8, [](Achiever& lord) { lord.study(); }},
        {9, [](Achiever& lord) { lord.recruit(); }},
        {10, [](Achiever& lord) { lord.conquer(nobody, 10029); }},
        {11, [](Achiever& lord) { lord.conquer(nobody, fangling); }},
        {12, [](Achiever& lord) { lord.buyAndWear(); }},
        {13,
         [](Achiever& lord) {
             for (const int cid : tutorialRoom::cities)
                 if (lord.map().cities.find(cid)->uid == nobody) lord.conquer(nobody, cid);
         }},
    };
    doAll(lord, tasks, tables().cfg_main_task.size(),
          [&](int id) { return isFinished(from<TaskInfo>(lord.ask({"Task@getTasks"})).mainTask, id); });
}

TEST(Goals, GrowthTasksComeAfterTheFirstOnes) {
    Achiever lord;
    lord.learn();
    lord.me.role().office = 2;
    auto& generals = lord.me.the<Army>().generals;
    while (generals.size() > 10) generals.erase(std::prev(generals.end())->first);
    const std::vector<Task> tasks = {
        {1,
         [](Achiever& lord) {
             for (int i = 0; i < 3; ++i) lord.build(residence);
         }},
        {2,
         [](Achiever& lord) {
             lord.build(market);
             for (int i = 0; i < 2; ++i) lord.upgrade(market);
         }},
        {3,
         [](Achiever& lord) {
             lord.build(farm);
             for (int i = 0; i < 2; ++i) lord.upgrade(farm);
         }},
        {4, [](Achiever& lord) { lord.arm(lord.me, lord.home); }},
        {5,
         [](Achiever& lord) {
             lord.ask({"Map@detect", shangyong});
         }},
        {6, [](Achiever& lord) { lord.recruit(); }},
        {7,
         [](Achiever& lord) {
             lord.conquer(nobody, shangyong);
             lord.march(lord.me, nobody, fangling);
         }},
        {8, [](Achiever& lord) { lord.recruit(); }},
        {9,
         [](Achiever& lord) {
             for (const int piece : {1001, 5001, 6001})
                 lord.ask({"Equip@load", grant(lord.me, {{piece, 1}}).front().id, liuBei});
         }},
        {10,
         [](Achiever& lord) {
             while (lord.me.the<Army>().generals.find(liuBei)->level < 5) lord.ask({"General@upgrade", liuBei});
         }},
        {11, [](Achiever& lord) { lord.conquer(); }, {Deed::beats, 29}},
        {12, [](Achiever& lord) { lord.play(), lord.unite(), lord.me.role().office = 2; }, {Deed::unites, 1}},
        {13, [](Achiever& lord) { lord.me.role().office = 3; }},
        {14, [](Achiever& lord) { lord.me.the<Army>().generals.find(liuBei)->star = 3; }},
        {15, [](Achiever& lord) { lord.me.the<Army>().generals.find(liuBei)->level = 15; }},
        {16,
         [](Achiever& lord) {
             lord.play();
             for (int cid = 10001; citiesHeld(lord.map(), lord.me.uid) < 20; ++cid)
                 give(roomOf(lord.me), cid, lord.me.uid);
         }},
        {17, [](Achiever& lord) { lord.conquer(); }, {Deed::beats, 99}},
        {18, [](Achiever& lord) { lord.me.role().office = 5; }},
        {19, [](Achiever& lord) { lord.me.the<Army>().generals.find(liuBei)->level = 30; }},
        {20, [](Achiever& lord) { lord.unite(); }, {Deed::unites, 6}},
        {21, [](Achiever& lord) { lord.me.role().office = 7; }},
        {22, [](Achiever& lord) { lord.me.role().office = 12; }},
    };
    doAll(lord, tasks, tables().cfg_grow_task.size(),
          [&](int id) { return isFinished(from<TaskInfo>(lord.ask({"Task@getTasks"})).growTask, id); });
}

TEST(Goals, OneOfAMatchIsReachedInIt) {
    constexpr int yecheng = 10039;
    const std::vector<Task> tasks = {
        {1, [](Achiever& lord) { lord.conquer(lord.rival.uid); }, {Deed::humbles, 2}},
        {2,
         [](Achiever& lord) {
             for (int cid = 10001; citiesHeld(lord.map(), lord.me.uid) < 19; ++cid)
                 if (lord.map().cities.find(cid)->uid == nobody) give(roomOf(lord.me), cid, lord.me.uid);
             lord.conquer();
         }},
        {3, [](Achiever& lord) { lord.unite(); }},
        {4,
         [](Achiever& lord) {
             lord.map().roles.find(lord.me.uid)->area = 4;
             give(roomOf(lord.me), 10038, lord.me.uid);  // on the way there
             lord.conquer(nobody, yecheng);
         }},
        {5, [](Achiever& lord) { lord.conquer(); }, {Deed::kills, 49'999}},
        {6,
         [](Achiever& lord) {
             for (int level = 1; level < 5; ++level) lord.upgradeHall();
         }},
    };
    Achiever lord;
    const auto task = [&]() -> auto& { return lord.me.the<Belongings>().tasks.officeTask; };
    doAll(lord, tasks, tables().cfg_office_task.size(), [&](int id) {
        if (!task() || task()->taskId != id) {
            lord.play();
            lord.ask({"Task@getTasks"});
            task() = OfficeTask{.taskId = id};
        }
        lord.ask({"Task@getTasks"});
        return task()->finish > 0;
    });
}

TEST(Goals, EachDeedOfTheDayBringsItsMerit) {
    Achiever lord;
    lord.play();
    lord.ask({"Task@getTasks"});
    const std::tuple<int, void (*)(Achiever&), int> deeds[] = {
        {1, [](Achiever& lord) { lord.conquer(); }, 10},
        {2, [](Achiever& lord) { lord.defend(); }, 5},
        {3, [](Achiever& lord) { lord.build(farm); }, 2},
        {3, [](Achiever& lord) { lord.upgradeHall(); }, 2},
        {4, [](Achiever& lord) { lord.study(); }, 5},
        {5, [](Achiever& lord) { lord.recruit(); }, 10},
        {6, [](Achiever& lord) { lord.pass(0), lord.world.ahead += 86'400, lord.ask({"Task@getTasks"}); }, 20},
    };
    const auto merit = [&] { return lord.me.the<Belongings>().items.find(Item::merit)->amount; };
    for (const auto& [id, doing, points] : deeds) {
        SCOPED_TRACE(id);
        const auto before = id == 6 ? 0 : merit();  // another day
        doing(lord);
        EXPECT_EQ(merit(), before + points);
    }
}

TEST(Goals, GeneralsAndPiecesMissingInTheTablesDontCount) {
    Achiever lord;
    const auto orange = Holdings(lord.me).generalsOf(4);
    lord.me.the<Army>().generals.add({.gid = 19'999});
    lord.me.the<Army>().equips.add({.id = 1, .equip = 9'999});
    EXPECT_EQ(Holdings(lord.me).generalsOf(4), orange);
    EXPECT_FALSE(Holdings(lord.me).hasPiece(1));
}

TEST(Goals, TheStoryGoesOnToItsEnd) {
    const auto unite = [](Achiever& lord) { lord.unite(), lord.play(); };
    const auto conquer = [](Achiever& lord) { lord.conquer(); };
    const std::vector<Task> tasks = {
        {1, conquer, {Deed::conquers, 4}},
        {2, unite},
        {3, conquer, {Deed::beats, 59}},
        {4, unite},
        {5,
         [](Achiever& lord) {
             for (const auto& [gid, general] : Table(lord.me.the<Army>().generals))
                 for (int level = 1; level < 20; ++level) lord.ask({"General@upgrade", gid});
         }},
        {6, [](Achiever& lord) { lord.study(); }, {Deed::studies, 19}},
        {7, conquer, {Deed::conquers, 99}},
        {8, unite},
        {9, conquer, {Deed::beats, 399}},
        {10,
         [](Achiever& lord) {
             for (const auto& [gid, general] : Table(lord.me.the<Army>().generals))
                 for (int star = 0; star < 3; ++star) lord.ask({"General@upStar", gid});
         }},
        {11, [](Achiever& lord) { lord.defend(); }, {Deed::defends, 49}},
        {12, unite},
    };
    Achiever lord;
    lord.play();
    doAll(lord, tasks, tables().cfg_achievement_story.size(), [&](int id) {
        auto now = from<StoryTaskRecord>(lord.ask({"Achievement@getNewStory"}));
        if (now.taskid < id) {  // the one before is done: its scene follows
            lord.ask({"Achievement@setChapter", tables().cfg_achievement_story.find(now.taskid)->awardChapter});
            lord.me.role().winTimes = std::max(0, tables().cfg_achievement_story.find(id)->need.front() - 1);
            now = from<StoryTaskRecord>(lord.ask({"Achievement@getNewStory"}));
        }
        return now.taskid == id && now.finish;
    });
}

TEST(Goals, EveryAchievementCanBeBegun) {
    const auto conquer = [](Achiever& lord) { lord.conquer(); };
    const auto unite = [](Achiever& lord) { lord.unite(); };
    const std::vector<Task> tasks = {
        {1, conquer, {Deed::beats, 49}},
        {2, conquer, {Deed::conquers, 29}},
        {3, conquer, {Deed::kills, 99'999}},
        {4, [](Achiever& lord) { lord.defend(); }, {Deed::defends, 9}},
        {5,
         [](Achiever& lord) {
             lord.me.the<Army>().generals.find(liuBei)->level = 40;
             lord.lead(140);
             lord.march(lord.me, nobody, 10036);
             lord.pass(10);
         }},
        {6, unite},
        {7, unite},
        {8, [](Achiever& lord) { lord.recruit(); }},
        {9, [](Achiever& lord) { lord.ask({"EquipShop@buyUg"}); }, {Deed::earns, 50'000}},
        {10, [](Achiever& lord) { lord.buyBest(); }},
        {11, unite},
        {12,
         [](Achiever& lord) {
             for (int i = 0; i < 20; ++i) lord.ask({"General@recruit", 2, 5, 1});
         }},
        {13, [](Achiever& lord) { lord.raise(); }},
        {14, [](Achiever& lord) { lord.play(GameMode::EMPEROR), lord.unite(); }},
        {15,
         [](Achiever& lord) {
             lord.raise();
             for (int node = 0; node < 28; ++node) lord.ask({"General@awaken", liuBei, node / 7 + 1});
         }},
    };
    EXPECT_EQ(tasks.size(), tables().cfg_achievement.size());
    for (const auto& task : tasks) {
        Achiever lord;
        lord.play();
        auto& role = lord.me.role();
        role.office = 2, role.level = 9, role.exp = tables().cfg_role.find(9)->maxexp - 1;
        auto& generals = lord.me.the<Army>().generals;
        generals.erase(std::prev(generals.end())->first);
        doAll(lord, {task}, 1, [&](int id) {
            auto all = from<Achievements>(lord.ask({"Achievement@getAchievement"}));
            const auto& page = all.on(tables().cfg_achievement.find(id)->type);
            return std::ranges::any_of(page, [id](const auto& step) { return step.aid == id && step.completeTs; });
        });
    }
}
