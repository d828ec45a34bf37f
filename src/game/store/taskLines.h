#pragma once
#include <optional>
#include <string>
#include <vector>

#include "records/tasks.h"

// What the player has to do next, in up to three lines.
struct TaskLines {
    struct Line {
        std::string text;
        bool done = false;  // its reward waits
    };
    std::vector<Line> lines;
    bool claimable = false;  // some reward waits, of a task that is shown or not
};

// The chapter of the story is only known to the server: "Achievement@getNewStory".
TaskLines taskLines(const std::optional<TaskRecord>& chapter = {});
