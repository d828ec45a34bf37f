#include "taskPages.h"

#include <algorithm>

#include "core/text.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/Story.h"
#include "game/store/Tasks.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"
#include "game/store/formulas/tasks.h"
#include "game/store/records/itemClass.h"
#include "game/store/words/taskLines.h"

namespace {
TaskInfo& tasks() { return the<Tasks>().taskInfo; }
const Tables& data() { return the<ConfigData>().data; }

bool waits(const auto& task) { return task.finish > 0 && task.fetch <= 0; }

const TaskRecord* firstUnfetched(const std::vector<TaskRecord>& all) {
    const auto found = std::ranges::find_if(all, [](const auto& task) { return task.fetch <= 0; });
    return found == all.end() ? nullptr : &*found;
}

bool isThroughMain() { return rewardedMainTask(tasks()) >= lastMainTask; }

bool isUnlocked(const TaskRecord& task) {
    const auto* row = data().cfg_grow_task.find(task.taskid);
    return row && isUnlocked(*row, tasks());
}

std::string stateOf(bool finished) { return finished ? TEXT("已完成") : TEXT("未完成"); }

TaskPage plainPage(TaskKind kind, const TaskRecord& task, const auto& row) {
    return {.kind = kind,
            .task = task.taskid,
            .title = row.name,
            .words = row.des,
            .state = stateOf(task.finish > 0),
            .awards = row.award,
            .finished = task.finish > 0,
            .done = task.finish > 0};
}

TaskPage meritPage() {
    std::string ways;
    for (const auto& [id, task] : data().cfg_daily_task) ways += task.des + "\n";
    TaskPage page = {.kind = TaskKind::merit,
                     .task = nextMeritBox(tasks().dailyTask),
                     .words = TEXT("{1}功勳任務每天早上5點刷新", ways)};
    const auto* box = data().cfg_medal.find(page.task);
    if (!box) {
        page.title = TEXT("今日已完成");
        page.state = TEXT("全部完成");
        page.finished = true;
        return page;
    }
    const auto merit = the<Bag>().getItemById(Item::merit).amount;
    page.title = TEXT("功勳達到 {1}/{2}", merit, box->need);
    page.finished = page.done = merit >= box->need;
    page.state = stateOf(page.finished);
    page.awards = {{box->award, box->num}};
    return page;
}

TaskPage officePage() {
    TaskPage page = {.kind = TaskKind::office, .title = TEXT("暫無任務")};
    const auto& task = tasks().officeTask;
    const auto* row = task ? data().cfg_office_task.find(task->taskId) : nullptr;
    if (!row) return page;
    const auto goals = goalsOf(*row);
    page.task = row->id;
    page.title = withGoals(row->aims, goals);
    page.words = withGoals(row->des, goals);
    page.finished = task->fetch > 0;
    page.state = task->finish > 0 && !page.finished ? "" : stateOf(page.finished);
    page.awards = {awardOf(*row, the<RoleState>().uinfo.level, data())};
    page.done = waits(*task);
    return page;
}

TaskPage mainPage() {
    const auto* task = firstUnfetched(tasks().mainTask);
    const auto* row = task ? data().cfg_main_task.find(task->taskid) : nullptr;
    return row ? plainPage(TaskKind::main, *task, *row) : meritPage();
}

TaskPage growPage() {
    const auto* task = firstUnfetched(tasks().growTask);
    if (!task || !isUnlocked(*task)) return mainPage();
    return plainPage(TaskKind::grow, *task, *data().cfg_grow_task.find(task->taskid));
}

TaskPage storyPage() {
    constexpr int newLooks = 10;  // a chapter
    const auto& story = the<Story>().task;
    const auto* row = story ? data().cfg_achievement_story.find(story->taskid) : nullptr;
    if (!row) return meritPage();
    const int need = row->need.empty() ? 0 : row->need.front();
    return {.kind = TaskKind::story,
            .task = row->id,
            .title = row->name,
            .words = fill(row->desc, {std::to_string(need)}),
            .state = std::to_string(story->counted()) + "/" + std::to_string(need),
            .remark = row->awardChapter == newLooks ? TEXT("開啟君主形象更換") : "",
            .awards = row->award,
            .done = story->counted() >= need && !story->fetch,
            .chapter = row->awardChapter};
}
}  // namespace

TaskPage pageOf(TaskKind kind) {
    switch (kind) {
        case TaskKind::merit:
            return meritPage();
        case TaskKind::office:
            return officePage();
        case TaskKind::main:
            return mainPage();
        case TaskKind::grow:
            return growPage();
        case TaskKind::story:
            return storyPage();
    }
    return {};
}

bool isOpen(TaskKind kind) {
    const auto& user = the<RoleState>();
    switch (kind) {
        case TaskKind::merit:
            return user.uinfo.office >= offices::first;
        case TaskKind::office:
            return tasks().officeTask && user.isInRoom() && !user.inCampMode();
        case TaskKind::main:
            return tasks().mainTask.empty() ? user.uinfo.guideStep <= 0 : !isThroughMain();
        case TaskKind::grow:
            return std::ranges::any_of(tasks().growTask,
                                       [](const auto& task) { return task.fetch <= 0 && isUnlocked(task); });
        case TaskKind::story:
            return the<Story>().task.has_value();
    }
    return false;
}

TaskKind mostUrgent() {
    const auto& all = tasks();
    const auto& story = the<Story>().task;
    const auto any = [](const auto& list) {
        return std::ranges::any_of(list, [](const auto& task) { return waits(task); });
    };
    if (any(all.mainTask)) return TaskKind::main;
    if (any(all.growTask)) return TaskKind::grow;
    if (isOpen(TaskKind::office) && waits(*all.officeTask)) return TaskKind::office;
    if (any(all.dailyTask.dailyTask) || (isOpen(TaskKind::merit) && meritPage().done)) return TaskKind::merit;
    if (story && waits(*story)) return TaskKind::story;
    return TaskKind::main;
}

void markFetched(TaskKind kind, int task) {
    auto& all = tasks();
    const auto mark = [task](std::vector<TaskRecord>& list) {
        for (auto& record : list)
            if (record.taskid == task) record.fetch = 1;
    };
    auto& boxes = all.dailyTask.dailyMedal;
    if (kind == TaskKind::main) mark(all.mainTask);
    if (kind == TaskKind::grow) mark(all.growTask);
    if (kind == TaskKind::office && all.officeTask && all.officeTask->taskId == task) all.officeTask->fetch = 1;
    if (kind == TaskKind::merit && std::ranges::find(boxes, task, &DailyTasks::Medal::index) == boxes.end())
        boxes.push_back({task});
    the<Tasks>().fetched();
}
