#pragma once

class MainView;

// Who the player is, and what is theirs: portrait, name, level, office, membership and money.
class LordPanel {
public:
    explicit LordPanel(MainView& screen) : screen(screen) {}

    void create();

private:
    void draw();
    void drawMembership();

    MainView& screen;
};
