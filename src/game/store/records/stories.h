#pragma once
#include "core/records.h"

// A task of the story as the server counts it.
struct StoryTaskRecord {
    int taskid = 0;          // of `cfg_achievement_story`
    std::vector<int> times;  // how far it has come; the first number counts
    int finish = 0, fetch = 0;
    RECORD(taskid, times, finish, fetch)

    int counted() const { return times.empty() ? 0 : times.front(); }
};
