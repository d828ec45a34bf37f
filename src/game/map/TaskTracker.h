#pragma once
class Screen;

// What the player has to do next. It shines while a reward waits.
class TaskTracker {
public:
    explicit TaskTracker(const Screen& column) : column(column) {}

    void create();

private:
    void refresh();
    void draw() const;
    void shine(bool on) const;

    const Screen& column;
};
