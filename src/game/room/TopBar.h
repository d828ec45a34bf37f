#pragma once
#include <cstdint>

class MainView;

// What the player has in this room, with what comes in every hour, and the room's clock.
class TopBar {
public:
    explicit TopBar(MainView& screen) : screen(screen) {}

    void create();
    void eachSecond();

private:
    void drawMoney();
    void drawTime();
    void tellStart();
    void showSpeeds(bool shown);
    void askSpeeds();

    MainView& screen;
    int64_t speedsSince = 0;  // when the server was last asked for what comes in
    bool started = false;     // the player has been told
};
