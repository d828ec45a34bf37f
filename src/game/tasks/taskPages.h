#pragma once
#include <string>

#include "tables/Award.h"

// The kinds of tasks, each on a tab of its own.
enum class TaskKind { merit = 1, office, main, grow, story };

// The task of a kind that the player is at.
struct TaskPage {
    TaskKind kind = TaskKind::merit;
    int task = 0;  // its id; of merit the number of the next box
    std::string title, words, state, remark;
    Awards awards;
    bool finished = false;  // as its `state` says
    bool done = false;      // its reward waits
    int chapter = 0;        // of the story, that opens with it
};
// A kind that has nothing to show hands over to another.
TaskPage pageOf(TaskKind kind);

bool isOpen(TaskKind kind);                 // whether it has a tab
TaskKind mostUrgent();                      // the first one with something to fetch, else the main tasks
void markFetched(TaskKind kind, int task);  // in what the player knows of his tasks
