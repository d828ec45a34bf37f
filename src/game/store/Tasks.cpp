#include "Tasks.h"

#include "OfPlayer.h"

static const OfPlayer<Tasks> ofPlayer;

void Tasks::initTasks(const Json& reply) {
    taskInfo = from<TaskInfo>(reply);
    tell(TasksChanged{});
}
