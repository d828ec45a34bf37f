#pragma once

class MainView;

// The button of the questions that wait for the player.
class Survey {
public:
    explicit Survey(MainView& screen) : screen(screen) {}

    void create();
    void refresh();

private:
    void show(bool waits);

    MainView& screen;
};
