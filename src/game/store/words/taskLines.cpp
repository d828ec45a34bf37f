#include "taskLines.h"

#include <algorithm>

#include "core/text.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/Story.h"
#include "game/store/Tasks.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"
#include "game/store/formulas/tasks.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr size_t mostLines = 3;
constexpr int winsBeforeStory = 10;

enum OfficeTasks { holdCities = 2, takeCity = 4 };

// A later one takes the place of the last line.
void put(TaskLines& all, const std::string& text, bool done = false) {
    if (text.empty()) return;
    if (all.lines.size() == mostLines) all.lines.pop_back();
    all.lines.push_back({text, done});
}

void addMainTask(TaskLines& all) {
    for (const auto& task : the<Tasks>().taskInfo.mainTask) {
        if (!task.finish) {
            const auto* row = the<ConfigData>().data.cfg_main_task.find(task.taskid);
            return put(all, row ? row->name : "");
        }
        all.claimable |= !task.fetch;
    }
}

void addMerit(TaskLines& all) {
    const auto* next = the<ConfigData>().data.cfg_medal.find(nextMeritBox(the<Tasks>().taskInfo.dailyTask));
    if (!next || the<RoleState>().uinfo.office < offices::first) return;
    const auto amount = std::min<int64_t>(the<Bag>().getItemById(Item::merit).amount, next->need);
    const bool done = amount == next->need;
    put(all, TEXT("功勳 {1}/{2}", amount, next->need), done);
    all.claimable |= done;
}

void addOfficeTask(TaskLines& all) {
    const auto& user = the<RoleState>();
    const auto& task = the<Tasks>().taskInfo.officeTask;
    if (user.isEmperor() || user.isWEmperor() || !task || task->fetch) return;
    const auto* row = the<ConfigData>().data.cfg_office_task.find(task->taskId);
    if (!row) return;
    const auto goals = goalsOf(*row);
    if (row->id != takeCity || !goals.empty()) put(all, withGoals(row->aims, goals), task->finish);
    all.claimable |= task->finish > 0;
}

void addGrowTask(TaskLines& all) {
    const auto& tasks = the<Tasks>().taskInfo;
    for (const auto& task : tasks.growTask) {
        const auto* row = the<ConfigData>().data.cfg_grow_task.find(task.taskid);
        if (!row || !isUnlocked(*row, tasks)) continue;
        if (!task.finish) return put(all, row->name);
        all.claimable |= !task.fetch;
    }
}

void addChapter(TaskLines& all) {
    const auto& chapter = the<Story>().task;
    if (!chapter || the<RoleState>().uinfo.winTimes < winsBeforeStory) return;
    const auto* row = the<ConfigData>().data.cfg_achievement_story.find(chapter->taskid);
    if (row) put(all, row->name, chapter->finish);
    all.claimable |= chapter->finish && !chapter->fetch;
}
}  // namespace

std::vector<std::string> goalsOf(const CfgOfficeTask& task) {
    const auto& user = the<RoleState>();
    if (task.id == holdCities) {
        const auto held = std::ranges::count_if(the<Cities>().citysInfo,
                                                [&](const auto& city) { return city.second.uid == user.uinfo.uid; });
        return {std::to_string(held) + "/" + std::to_string(citiesToHold)};
    }
    static const std::pair<const char*, const char*> inArea[] = {
        {"長安", "建業"}, {"成都", "鄴城"}, {"建業", "長安"}, {"鄴城", "成都"}};
    const auto* lord = the<Lords>().rolesInfo.find(user.uinfo.uid);
    const int area = lord ? lord->area : 0;
    if (task.id != takeCity || area < 1 || area > 4) return {};
    return {TEXT(inArea[area - 1].first), TEXT(inArea[area - 1].second)};
}

std::string withGoals(std::string text, const std::vector<std::string>& goals) {
    for (const auto& goal : goals)
        if (const auto gap = text.find("%s"); gap != text.npos) text.replace(gap, 2, goal);
    return text;
}

TaskLines taskLines() {
    TaskLines all;
    addMainTask(all);
    addMerit(all);
    addOfficeTask(all);
    addGrowTask(all);
    addChapter(all);
    return all;
}
