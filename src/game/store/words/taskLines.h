#pragma once
#include <string>
#include <vector>

#include "game/store/records/tasks.h"

struct CfgOfficeTask;

// What the player has to do next, in up to three lines.
struct TaskLines {
    struct Line {
        std::string text;
        bool done = false;  // its reward waits
    };
    std::vector<Line> lines;
    bool claimable = false;  // some reward waits, of a task that is shown or not
};

TaskLines taskLines();

// With the player's own cities in place of each %s; some tasks speak of two. Empty before the room has given him an
// area.
std::vector<std::string> goalsOf(const CfgOfficeTask& task);
std::string withGoals(std::string text, const std::vector<std::string>& goals);
