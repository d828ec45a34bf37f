#include "Tasks.h"

#include <algorithm>

#include "OfPlayer.h"
#include "answers.h"

static const OfPlayer<Tasks> ofPlayer;

namespace {
template <class Task>
void replace(Task& known, Task changed) {
    if (changed.finish > 0) changed.fetch = std::max(changed.fetch, known.fetch);  // unless the task begins anew
    known = changed;
}
}  // namespace

void Tasks::initTasks(const Json& reply) {
    if (latestReward.isNewerThanAnswer()) return askForTasksAnew();
    taskInfo = from<TaskInfo>(reply);
    tell(TasksChanged{});
}

void Tasks::update(std::vector<TaskRecord>& tasks, const TaskRecord& changed) {
    for (auto& task : tasks)
        if (task.taskid == changed.taskid) replace(task, changed);
    tell(TasksChanged{});
}

void Tasks::updateOffice(const OfficeTask& changed) {
    auto& task = taskInfo.officeTask;
    if (task && task->taskId == changed.taskId)
        replace(*task, changed);
    else
        task = changed;
    tell(TasksChanged{});
}

void Tasks::fetched() {
    latestReward.came();
    tell(TasksChanged{});
}
