#pragma once
#include "game/scene/ChatStrip.h"
#include "game/scene/MainView.h"

struct WatchBattle;

// A room that is played or watched: its map, or the inside of a city, with what the player needs over it. A battle has
// the screen to itself; afterwards everything is as it was.
class ViewGameMain : public MainView {
public:
    void onCreate() override;
    void onShow(int platformChange);  // 1: a move to another client is offered, 2: it is required
    void onClose() override;

    void enterCity(int cid, bool managing = false);  // out of the list of cities
    void backWorld();
    void showBattle(const WatchBattle& battle);
    void endBattle();

private:
    void showInside(bool inside);
    void drawPurse();
    void drawTime();
    void tellEnd();

    ChatStrip chat;
};
