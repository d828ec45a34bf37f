#pragma once

class MainView;

// The player's portrait, name, level, office, membership and money.
class LordPanel {
public:
    explicit LordPanel(MainView& screen) : screen(screen) {}

    void create();

private:
    void draw();
    void drawMembership();

    MainView& screen;
};
