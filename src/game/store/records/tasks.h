#pragma once
#include "core/records.h"

struct TaskRecord {
    int taskid = 0;
    int finish = 0, fetch = 0;  // above 0: done, the award claimed
    RECORD(taskid, finish, fetch)
};

struct OfficeTask {
    int taskId = 0;
    int finish = 0, fetch = 0;
    RECORD(taskId, finish, fetch)
};

struct DailyTasks {
    std::vector<TaskRecord> dailyTask;
    struct Medal {
        int index = 0;
        RECORD(index)
    };
    std::vector<Medal> dailyMedal;  // the merit boxes claimed today
    RECORD(dailyTask, dailyMedal)
};

struct TaskInfo {
    std::vector<TaskRecord> mainTask, growTask;
    std::optional<OfficeTask> officeTask;
    DailyTasks dailyTask;
    RECORD(mainTask, growTask, officeTask, dailyTask)
};
