#include "tasks.h"

#include <algorithm>

#include "awards.h"
#include "feats.h"
#include "game/store/formulas/offices.h"
#include "game/store/formulas/tasks.h"
#include "game/store/formulas/tiers.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int shangyong = 10043, fangling = 10035;

// What each task of the tables asks for.
using Reached = bool (*)(const Holdings& has, const Feats& done);
using Goals = std::map<int, Reached>;

const Goals mainGoals = {
    {1, [](const Holdings& has, const Feats&) { return has.buildings(BuildingRecord::residence) > 0; }},
    {2, [](const Holdings& has, const Feats&) { return has.buildings(BuildingRecord::market) > 0; }},
    {3, [](const Holdings& has, const Feats&) { return has.buildings(BuildingRecord::farm) > 0; }},
    {4, [](const Holdings& has, const Feats&) { return has.hall() > 1; }},
    {5, [](const Holdings& has, const Feats&) { return has.anyLeads(1); }},
    {6, [](const Holdings& has, const Feats&) { return has.holds(shangyong); }},
    {7, [](const Holdings& has, const Feats&) { return has.generalsFrom(1, 1) > 0; }},
    {8, [](const Holdings&, const Feats& done) { return done.count(Deed::studies) > 0; }},
    {9, [](const Holdings&, const Feats& done) { return done.count(Deed::recruits) > 0; }},
    {10, [](const Holdings& has, const Feats&) { return has.cities() >= 4; }},
    {11, [](const Holdings& has, const Feats&) { return has.holds(fangling); }},
    {12, [](const Holdings& has, const Feats&) { return has.worn() > 0; }},
    {13, [](const Holdings&, const Feats& done) { return done.count(Deed::unites) > 0; }},
};
const Goals growGoals = {
    {1, [](const Holdings& has, const Feats&) { return has.buildings(BuildingRecord::residence) > 2; }},
    {2, [](const Holdings& has, const Feats&) { return has.buildings(BuildingRecord::market, 3) > 0; }},
    {3, [](const Holdings& has, const Feats&) { return has.buildings(BuildingRecord::farm, 3) > 0; }},
    {4, [](const Holdings& has, const Feats&) { return has.anyLeads(100); }},
    {5, [](const Holdings&, const Feats& done) { return done.count(Deed::scouts) > 0; }},
    {6, [](const Holdings& has, const Feats&) { return has.generals() >= 11; }},
    {7, [](const Holdings& has, const Feats&) { return has.marchesOn(fangling) || has.holds(fangling); }},
    {8, [](const Holdings&, const Feats& done) { return done.count(Deed::recruits) > 1; }},
    {9, [](const Holdings& has, const Feats&) { return has.worn() >= 3; }},
    {10, [](const Holdings& has, const Feats&) { return has.generalsFrom(5) > 0; }},
    {11, [](const Holdings&, const Feats& done) { return done.count(Deed::beats) >= 30; }},
    {12, [](const Holdings&, const Feats& done) { return done.count(Deed::unites) > 1; }},
    {13, [](const Holdings& has, const Feats&) { return has.office() >= offices::lobby; }},
    {14, [](const Holdings& has, const Feats&) { return has.generalsFrom(1, 3) > 0; }},
    {15, [](const Holdings& has, const Feats&) { return has.generalsFrom(15) > 0; }},
    {16, [](const Holdings& has, const Feats&) { return has.cities() >= 20; }},
    {17, [](const Holdings&, const Feats& done) { return done.count(Deed::beats) >= 100; }},
    {18, [](const Holdings& has, const Feats&) { return has.office() >= offices::contending; }},
    {19, [](const Holdings& has, const Feats&) { return has.generalsFrom(30) > 0; }},
    {20, [](const Holdings&, const Feats& done) { return done.count(Deed::unites) > 6; }},
    {21, [](const Holdings& has, const Feats&) { return has.office() >= offices::surgeons; }},
    {22, [](const Holdings& has, const Feats&) { return has.office() >= offices::prince - 1; }},
};

const Goals officeGoals = {
    {1, [](const Holdings&, const Feats& done) { return done.countHere(Deed::humbles) >= 3; }},
    {2, [](const Holdings& has, const Feats&) { return has.cities() >= citiesToHold; }},
    {3, [](const Holdings&, const Feats& done) { return done.countHere(Deed::unites) > 0; }},
    {4, [](const Holdings& has,
           const Feats&) { return std::ranges::any_of(has.goals(), [&](int cid) { return has.holds(cid); }); }},
    {5, [](const Holdings&, const Feats& done) { return done.countHere(Deed::kills) >= 50'000; }},
    {6, [](const Holdings& has, const Feats&) { return has.hall() >= 5; }},
};

// What earns merit, by the day's task.
struct Merit {
    Deed what;
    int points;
};
const std::map<int, Merit> merits = {{1, {Deed::conquers, 10}}, {2, {Deed::humbles, 5}},   {3, {Deed::builds, 2}},
                                     {4, {Deed::studies, 5}},   {5, {Deed::recruits, 10}}, {6, {Deed::comes, 20}}};

TaskInfo& tasksOf(Player& me) { return me.the<Belongings>().tasks; }

void setMerit(Player& me, int64_t amount) {
    const auto& stack = me.the<Belongings>().items.update({{"itemid", Item::merit}, {"amount", amount}});
    me.push("Role@upItem", stack);
}

const Heeds daily([](Player& me, Deed what, int times) {
    for (const auto& [id, merit] : merits) {
        if (merit.what != what) continue;
        for (auto& task : tasksOf(me).dailyTask.dailyTask)
            if (task.taskid == id) task.finish = task.fetch = 1;  // its merit comes at once
        const auto* held = me.the<Belongings>().items.find(Item::merit);
        setMerit(me, (held ? held->amount : 0) + merit.points * times);
    }
});

// What the tasks were last looked at for.
struct TaskTime {
    int64_t day = 0, rid = 0;
    RECORD(day, rid)
};

void beginDay(Player& me) {
    auto& day = me.the<TaskTime>().day;
    const auto today = gameDay(me.world.now());
    if (day == today) return;
    const bool first = !std::exchange(day, today);
    if (!first) {
        clearMerit(me);
        me.push("Task@resetDailyTask", true);
    }
    did(me, Deed::comes);
}

// Each match has a task for lords with an office.
constexpr int firstOffice = 3;
void beginMatch(Player& me) {
    const auto& role = me.role();
    if (std::exchange(me.the<TaskTime>().rid, role.rid) == role.rid) return;
    auto& task = tasksOf(me).officeTask;
    task.reset();
    if (!role.rid || role.mode != GameMode::NORMAL || role.office < firstOffice) return;
    auto goal = std::next(officeGoals.begin(), role.rid % int64_t(officeGoals.size()));
    if (goal->second(Holdings(me), featsOf(me))) goal = officeGoals.begin();  // he may begin in the city it asks for
    task = OfficeTask{.taskId = goal->first};
    me.push("Task@officeTask", *task);
}

// Tasks whose goal was reached before it was their turn.
struct TasksAhead {
    std::map<int, int> main, growth;
    RECORD(main, growth)
};

// Players see one task at a time, so a task is finished only after those before it.
void check(Player& me, std::vector<TaskRecord>& tasks, const Goals& goals, std::map<int, int>& ahead,
           const char* handler) {
    const Holdings has(me);
    bool turn = true;
    for (auto& task : tasks) {
        const auto goal = goals.find(task.taskid);
        if (task.finish || goal == goals.end()) continue;
        int& reached = ahead[task.taskid];
        reached |= goal->second(has, featsOf(me));
        turn &= reached > 0;
        if (!turn) continue;
        task.finish = 1;
        me.push(handler, task);
    }
}

void checkOffice(Player& me) {
    auto& task = tasksOf(me).officeTask;
    if (!task || task->finish) return;
    const auto goal = officeGoals.find(task->taskId);
    if (goal == officeGoals.end() || !goal->second(Holdings(me), featsOf(me))) return;
    task->finish = 1;
    me.push("Task@officeTask", *task);
}

TaskRecord& finished(std::vector<TaskRecord>& tasks, int id) {
    const auto task = std::ranges::find(tasks, id, &TaskRecord::taskid);
    if (task == tasks.end() || !task->finish) refuse("任務尚未完成");
    if (task->fetch) refuse("獎勵已領取");
    return *task;
}
}  // namespace

void setTasks(Player& me) {
    const auto add = [](std::vector<TaskRecord>& tasks, const auto& table) {
        for (const auto& [id, row] : table)
            if (!std::ranges::count(tasks, id, &TaskRecord::taskid)) tasks.push_back({.taskid = id});
    };
    auto& tasks = tasksOf(me);
    add(tasks.mainTask, tables().cfg_main_task);
    add(tasks.growTask, tables().cfg_grow_task);
    add(tasks.dailyTask.dailyTask, tables().cfg_daily_task);
}

void checkTasks(Player& me) {
    beginDay(me);
    beginMatch(me);
    auto& tasks = tasksOf(me);
    auto& ahead = me.the<TasksAhead>();
    check(me, tasks.mainTask, mainGoals, ahead.main, "Task@mainTask");
    check(me, tasks.growTask, growGoals, ahead.growth, "Task@growTask");
    checkOffice(me);
}

void clearMerit(Player& me) {
    auto& daily = tasksOf(me).dailyTask;
    for (auto& task : daily.dailyTask) task.finish = task.fetch = 0;
    daily.dailyMedal.clear();
    setMerit(me, 0);
}

// ---- Rewards

std::vector<RewardRecord> rewardMain(Player& me, int id) {
    finished(tasksOf(me).mainTask, id).fetch = 1;
    return grant(me, tables().cfg_main_task.find(id)->award);
}

std::vector<RewardRecord> rewardGrowth(Player& me, int id) {
    auto& tasks = tasksOf(me);
    auto& task = finished(tasks.growTask, id);
    const auto& row = *tables().cfg_grow_task.find(id);
    for (const auto& main : tasks.mainTask)
        if (main.taskid == row.mainTask && !main.fetch) refuse("請先完成主線任務");
    task.fetch = 1;
    return grant(me, row.award);
}

std::vector<RewardRecord> rewardOffice(Player& me, int id) {
    auto& task = tasksOf(me).officeTask;
    if (!task || task->taskId != id || !task->finish) refuse("任務尚未完成");
    if (task->fetch) refuse("獎勵已領取");
    task->fetch = 1;
    const auto award = awardOf(*tables().cfg_office_task.find(id), me.role().level, tables());
    if (award.itemid != Item::lordExp) return grant(me, {award});
    learn(me.role(), award.amount);
    me.push("Role@upInfo", {{"level", me.role().level}, {"exp", me.role().exp}});
    return {{.itemid = award.itemid, .amount = award.amount}};
}

int settleOffice(Player& me) {
    enum { notYet = -2, failed, fetched };
    checkOffice(me);  // the victory may be what it asks for
    auto& task = tasksOf(me).officeTask;
    if (me.role().office < firstOffice) return notYet;
    if (!task || !task->finish) return failed;
    if (task->fetch) return fetched;
    const int points = rewardOffice(me, task->taskId).front().amount;
    me.push("Task@officeTask", *task);
    return points;
}

std::vector<RewardRecord> rewardMerit(Player& me, int box) {
    auto& daily = tasksOf(me).dailyTask;
    const auto* row = tables().cfg_medal.find(box);
    const auto* merit = me.the<Belongings>().items.find(Item::merit);
    if (!row || box != nextMeritBox(daily)) refuse("獎勵已領取");
    if (!merit || merit->amount < row->need) refuse("功勳不足");
    daily.dailyMedal.push_back({box});
    did(me, Deed::opens);
    return grant(me, {{row->award, row->num}});
}

EACH_SECOND(Task, lookAtTasks) {
    for (auto* player : presentPlayers(world)) checkTasks(*player);
}
}  // namespace practice
