#pragma once
#include "core/modules.h"
#include "game/connection/LatestNews.h"
#include "records/tasks.h"

// What the player has to do. What he has fetched counts at once: the server may still tell how things stood before.
class Tasks {
public:
    TaskInfo taskInfo;

    void initTasks(const Json& reply);
    void update(std::vector<TaskRecord>& tasks, const TaskRecord& changed);  // main or growth tasks
    void updateOffice(const OfficeTask& changed);
    void fetched();  // one of them, in the answer that is being taken over

private:
    LatestNews latestReward;
};
