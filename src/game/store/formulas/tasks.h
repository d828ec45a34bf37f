#pragma once
#include "game/store/records/tasks.h"
#include "tables/Tables.h"

// How far a lord is with his tasks, for their dialog, the lines on the map and the practice server alike.

// The last main task whose reward he has; others wait for it. A player without main tasks has done them all.
constexpr int lastMainTask = 13;
int rewardedMainTask(const TaskInfo& tasks);
bool isUnlocked(const CfgGrowTask& task, const TaskInfo& tasks);

// The next box for merit, from 1 on; behind the last one there is no row in `cfg_medal`.
int nextMeritBox(const DailyTasks& tasks);

// What the office task "hold cities" asks for, as its text says, too.
constexpr int citiesToHold = 20;

// A lord at the highest level gets medals instead of experience.
Award awardOf(const CfgOfficeTask& task, int lordLevel, const Tables& tables);
