#pragma once
#include "core/modules.h"
#include "records/tasks.h"

// What the player has to do.
struct Tasks {
    TaskInfo taskInfo;

    void initTasks(const Json& reply);
};
