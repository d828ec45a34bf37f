#pragma once
#include <optional>

#include "game/store/records/tasks.h"

class Screen;

// What the player has to do next. It shines while a reward waits.
class TaskTracker {
public:
    void create(const Screen& column);

private:
    void refresh();
    void draw() const;
    void shine(bool on) const;

    const Screen* column = nullptr;
    std::optional<TaskRecord> chapter;  // of the story
};
