#pragma once
#include "View.h"

// Where the player is at home: the lobby, or the screen of a room.
class MainView : public View {
protected:
    void drawPlayer() const;  // who they are, and their gold and silver
};
