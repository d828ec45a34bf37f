#pragma once
#include "game/store/records/activities.h"

struct CfgActivityActive;
struct Tables;

// Tasks bring points: everybody has some for the week, others are drawn, two at a time, and may be given up.
namespace activeness {
constexpr int places = 2;  // for drawn tasks

// What a task of everybody's is and how far the player is with it: those that wait for their reward first, then the
// unfinished.
struct FixedTask {
    const CfgActivityActive* task;
    ActiveTask state;
};
std::vector<FixedTask> fixedTasks(const Activeness& own, const Tables& tables);

std::vector<ActiveTask> openTasks(const Activeness& own);   // drawn ones that the player still has
std::vector<ActiveTask> tasksDrawn(const Activeness& own);  // all, as he was done with them

void setRewarded(Activeness& own, int task, const Tables& tables, int64_t now);
void giveUp(Activeness& own, int task, int64_t now);
}  // namespace activeness
