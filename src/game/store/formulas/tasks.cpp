#include "tasks.h"

#include <algorithm>

#include "game/store/records/itemClass.h"
#include "offices.h"

int rewardedMainTask(const TaskInfo& tasks) {
    if (tasks.mainTask.empty()) return lastMainTask;
    int rewarded = tasks.mainTask.front().taskid - 1;
    for (const auto& task : tasks.mainTask)
        if (task.fetch > 0) rewarded = task.taskid;
    return rewarded;
}

bool isUnlocked(const CfgGrowTask& task, const TaskInfo& tasks) { return task.mainTask <= rewardedMainTask(tasks); }

int nextMeritBox(const DailyTasks& tasks) {
    int fetched = 0;
    for (const auto& box : tasks.dailyMedal) fetched = std::max(fetched, box.index);
    return fetched + 1;
}

Award awardOf(const CfgOfficeTask& task, int lordLevel, const Tables& tables) {
    const auto* highest = tables.cfg_office.find(offices::emperor);
    if (highest && lordLevel >= highest->limitLevel) return {Item::medal, 2};
    return {Item::lordExp, task.point};
}
