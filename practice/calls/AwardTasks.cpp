#include <algorithm>

#include "game/store/formulas/activeness.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Deeds.h"
#include "practice/Dice.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/activities.h"
#include "practice/tables.h"

// Activities whose tasks are done elsewhere.
namespace practice {
namespace {

// The tasks of the tables by what they ask for. The rookie's may have two goals.
const std::map<int, std::vector<Deed>> rookieGoals = {{1, {Deed::builds}},
                                                      {2, {Deed::conquers, Deed::beats}},
                                                      {3, {Deed::recruits}},
                                                      {4, {Deed::unites}},
                                                      {5, {Deed::studies, Deed::opens}}};
const std::map<int, Deed> preparations = {
    {1, Deed::unites}, {2, Deed::humbles}, {3, Deed::conquers}, {4, Deed::studies}, {5, Deed::recruits}};
const std::map<int, Deed> activeTasks = {{1, Deed::comes},   {2, Deed::conquers},  {3, Deed::beats},
                                         {4, Deed::studies}, {5, Deed::recruits},  {6, Deed::builds},
                                         {7, Deed::opens},   {8, Deed::unites},    {9, Deed::defends},
                                         {10, Deed::forges}, {11, Deed::promotes}, {12, Deed::buys}};

struct Today {
    int64_t day = 0;
    RECORD(day)
};

// ---- The rookie's first week

void finishRookie(Player& me, RookieTask& task, const std::vector<int>& need) {
    for (size_t goal = 0; goal < need.size(); ++goal)
        if (task.times[goal] < need[goal]) return;
    if (std::exchange(task.finish, me.world.now())) return;
    me.push("Award@finishActivity", ActivityId::rookieTasks);
}

int grownGenerals(Player& me) {
    constexpr int grown = 15;
    const auto& generals = me.the<Army>().generals;
    return int(std::ranges::count_if(generals, [](const auto& entry) { return entry.second.level >= grown; }));
}

// Some goals are what a player is, not what he does.
const Counts rookieWeek(ActivityId::rookieTasks, [](Player& me, Activity& own, bool) {
    auto tasks = from<std::vector<RookieTask>>(own.info);
    own.day = int((gameDay(me.world.now()) - own.sts) / 86'400) + 1;
    for (const auto& [id, row] : tables().cfg_activity_rookie_new) {
        if (std::ranges::find(tasks, id, &RookieTask::taskid) == tasks.end()) tasks.push_back({.taskid = id});
        auto& task = *std::ranges::find(tasks, id, &RookieTask::taskid);
        task.times.resize(row.need.size());
        if (id == 6) task.times = {grownGenerals(me)};
        if (id == 7) task.times = {me.role().office};
        if (!task.finish) finishRookie(me, task, row.need);
    }
    own.info = toJson(tasks);
});

void countRookie(Player& me, Activity& own, Deed what, int times) {
    auto tasks = from<std::vector<RookieTask>>(own.info);
    for (auto& task : tasks) {
        const auto goals = rookieGoals.find(task.taskid);
        if (goals == rookieGoals.end() || task.finish) continue;
        for (size_t goal = 0; goal < goals->second.size(); ++goal)
            if (goals->second[goal] == what) task.times[goal] += times;
        finishRookie(me, task, tables().cfg_activity_rookie_new.find(task.taskid)->need);
    }
    own.info = toJson(tasks);
}

// ---- Before the emperor's contest

// Each day, waiting tasks take the places of those that were rewarded.
const Counts preparing(ActivityId::preparation, [](Player&, Activity& own, bool newDay) {
    constexpr size_t atOnce = 3;
    if (!newDay) return;
    std::vector<int> rewarded;
    for (const auto& task : own.prepare)
        if (task.receiveTs) rewarded.push_back(task.aid);
    std::erase_if(own.prepare, [](const auto& task) { return task.receiveTs > 0; });
    const auto add = [&](int id) {
        if (own.prepare.size() < atOnce &&
            std::ranges::find(own.prepare, id, &PreparationTask::aid) == own.prepare.end())
            own.prepare.push_back({.aid = id});
    };
    for (const auto& [id, row] : tables().cfg_activity_prepare)
        if (!std::ranges::count(rewarded, id)) add(id);
    for (const int id : rewarded) add(id);
});

void countPreparation(Player& me, Activity& own, Deed what, int times) {
    for (auto& task : own.prepare) {
        const int need = tables().cfg_activity_prepare.find(task.aid)->times;
        if (preparations.at(task.aid) != what || task.times >= need) continue;
        task.times += times;
        if (task.times >= need) me.push("Award@finishActivityPrepare", Json());
    }
}

// ---- Activeness

void countActive(Player& me, Activity& own, Deed what, int times) {
    for (auto* tasks : {&own.activite.fix, &own.activite.rand})
        for (auto& task : *tasks) {
            const auto& row = *tables().cfg_activity_active.find(task.tid);
            if (activeTasks.at(task.tid) != what || task.cts || task.quitTs) continue;
            task.amount = std::min(row.need, task.amount + times);
            if (task.amount < row.need) continue;
            task.cts = me.world.now();
            me.push("Award@completeActivityActive", Json());
        }
}

// Asking counts as the day's visit.
const Counts activeWeek(ActivityId::activeness, [](Player& me, Activity& own, bool) {
    if (!own.activite.fix.empty()) return;
    for (const auto& [id, row] : tables().cfg_activity_active)
        if (row.type == 1) own.activite.fix.push_back({.tid = id});
    countActive(me, own, Deed::comes, 1);
});

const Heeds tasks([](Player& me, Deed what, int times) {
    for (auto* own : activitiesOf(me)) {
        if (own->id == ActivityId::rookieTasks) countRookie(me, *own, what, times);
        if (own->id == ActivityId::preparation) countPreparation(me, *own, what, times);
        if (own->id == ActivityId::activeness) countActive(me, *own, what, times);
    }
});
}  // namespace

CALL(Award, getActivityActiveAward, Player& me, int task) {
    auto& own = activityOf(me, ActivityId::activeness).activite;
    const auto isReady = [&](const auto& tasks) {
        return std::ranges::any_of(tasks, [&](const auto& state) { return state.tid == task && state.isReady(); });
    };
    if (!isReady(own.fix) && !isReady(own.rand)) refuse("任務尚未完成");
    activeness::setRewarded(own, task, tables(), me.world.now());
    return {};
}

CALL(Award, getActivityActRandom, Player& me) {
    auto& own = activityOf(me, ActivityId::activeness).activite;
    if (own.isFull() || int(activeness::openTasks(own).size()) >= activeness::places) refuse("無法抽取新任務");
    std::vector<int> left;
    for (const auto& [id, row] : tables().cfg_activity_active)
        if (row.type == 2 && std::ranges::find(own.rand, id, &ActiveTask::tid) == own.rand.end()) left.push_back(id);
    if (left.empty()) refuse("本週的隨機任務已抽完");
    return own.rand.emplace_back(ActiveTask{.tid = me.the<Dice>().any(left)});
}

CALL(Award, giveUpActivityActRandom, Player& me, int task) {
    auto& own = activityOf(me, ActivityId::activeness).activite;
    const auto open = activeness::openTasks(own);
    if (std::ranges::find(open, task, &ActiveTask::tid) == open.end()) refuse("任務不存在");
    activeness::giveUp(own, task, me.world.now());
    return {};
}

// Players who are online are told of the day's new tasks.
EACH_SECOND(Award, beginDay) {
    auto& [day] = world.the<Today>();
    if (std::exchange(day, gameDay(world.now())) == gameDay(world.now())) return;
    for (auto* player : presentPlayers(world))
        for (const auto* own : activitiesOf(*player))
            if (own->id == ActivityId::preparation) player->push("Award@resetActivityPrepare", toJson(own->prepare));
}
}  // namespace practice
