#pragma once
#include "game/scene/MainView.h"

// A match that the player has joined.
class ViewGameMain : public MainView {
public:
    void onCreate() override;
    void onShow(int /*platformChange*/) {}

private:
    void leave();
};
